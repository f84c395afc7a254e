/** Works styles out anew only when the theme changes. The one place to mend when its name does. */
export { unstable_memoTheme as memoTheme } from '@mui/material/utils'
