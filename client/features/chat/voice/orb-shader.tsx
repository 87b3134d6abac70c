import { MeshGradient } from "@paper-design/shaders-react";

interface OrbShaderProps {
  colours: string[];
}

/** Light that flows through the orb. */
export function OrbShader({ colours }: OrbShaderProps) {
  return <MeshGradient colors={colours} swirl={0.3} className="absolute inset-0 mix-blend-soft-light" />;
}
