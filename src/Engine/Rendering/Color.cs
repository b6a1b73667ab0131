/*
 * Represents colours as floats and converts them to and from hex text, vectors and the byte-based
 * Color32. Only Lerp's amount and the conversion to bytes are clamped, so products and converted
 * vectors can hold components outside 0 to 1.
 */
namespace Korvu.Engine.Rendering;

/// <summary>A colour with components from 0 to 1, without premultiplied alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black, so that fading towards it does not darken the colour.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);
    public static readonly Color Ink = Parse("#2B1B2E");

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color from, Color to, float amount) =>
        (Color)Vector4.Lerp((Vector4)from, (Vector4)to, Math.Clamp(amount, 0, 1));

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", with or without the "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Callers get white if parsing fails.
        color = White;
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8)
            || !uint.TryParse(text, System.Globalization.NumberStyles.AllowHexSpecifier, null, out var value))
            return false;
        // Six digits lack alpha, so they move up a byte and gain an opaque one: 2B1B2E becomes
        // 2B1B2EFF.
        if (text.Length == 6)
            value = value << 8 | 0xFF;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour such as #RRGGBB.");

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static explicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);

    public static explicit operator Color(Vector4 parts) => new(parts.X, parts.Y, parts.Z, parts.W);

    public static implicit operator Color32(Color color)
    {
        return new Color32(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

        // Adding 0.5 rounds to the nearest byte, because the cast cuts off decimals: 0.5 becomes
        // 127.5 + 0.5 = 128.
        static byte ToByte(float component) => (byte)(Math.Clamp(component, 0, 1) * 255 + 0.5f);
    }

    public static implicit operator Color(Color32 color) =>
        new(color.R / 255f, color.G / 255f, color.B / 255f, color.A / 255f);
}
