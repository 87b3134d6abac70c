export function SocialReturnScreen() {
  return null;
}
