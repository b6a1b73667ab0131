/*
 * Stores a colour as four bytes, opaque unless alpha is given.
 */
namespace Korvu.Engine.Rendering;

public record struct Color32(byte R, byte G, byte B, byte A = 255);
