namespace Korvu.Engine.Rendering;

/// <summary>How the colours of a surface are combined with those behind it.</summary>
public enum SurfaceBlend
{
    Opaque,
    Transparent,
    Additive,
}
