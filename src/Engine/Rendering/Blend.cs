namespace Korvu.Engine.Rendering;

/// <summary>How a surface covers what is behind it.</summary>
public enum Blend
{
    Opaque,
    Transparent,

    /// <summary>Adds its light, as glows and sparks do.</summary>
    Additive,
}
