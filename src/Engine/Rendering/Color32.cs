namespace Korvu.Engine.Rendering;

/// <summary>A colour with one byte per component, as used in vertices.</summary>
public record struct Color32(byte R, byte G, byte B, byte A = 255);
