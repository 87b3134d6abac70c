/** So many people that only the browser's own search finds one of them. */
export const manyAccounts = Array.from({ length: 5000 }, (_, number) => ({
  id: `account-${number}`,
  email: `somebody.${number}@example.com`,
  display_name: `Somebody with the number ${number}`,
  email_verified: number % 40 !== 0,
  admin: false,
}));
