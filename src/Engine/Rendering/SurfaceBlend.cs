namespace Korvu.Engine.Rendering;

/// <summary>How a surface is combined with the background.</summary>
public enum SurfaceBlend
{
    Opaque,
    Transparent,

    /// <summary>Adds the colours of the surface to the background, for light effects.</summary>
    Additive,
}
