namespace Korvu.Engine.Rendering;

/// <summary>A colour in four bytes, as vertices hold it.</summary>
public record struct Color32(byte R, byte G, byte B, byte A = 255);
