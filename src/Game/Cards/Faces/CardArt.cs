using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// The artwork of the cards. The pictures are square and have the same scale: the face of a creature or the middle of
/// an object is in the centre, and feet stand on the lower edge.
/// </summary>
static class CardArt
{
    public const int Size = 600;

    /// <summary>The distance from the centre down to a creature's feet.</summary>
    public const float Feet = 268;

    /// <summary>
    /// The part of the picture inside the frame. Only figures and solid objects may extend beyond the frame.
    /// </summary>
    public static readonly SKRect Window = new(74, 154, 526, 496);

    /// <summary>The scale of the background pictures, which can be smaller because they are blurred.</summary>
    public const int BackgroundReduction = 2;

    const string Prefix = "#";

    static readonly ConcurrentDictionary<string, SKImage?> Loaded = [];

    /// <summary>The figure or object of a card without its background. Null if the card has no artwork yet.</summary>
    public static SKImage? Get(int cardId) => Load(cardId.ToString());

    /// <summary>
    /// The name with which <see cref="CardRenderer"/> loads the card's own artwork, or null if there is only an icon.
    /// </summary>
    public static string? GetSpriteName(int cardId) => Get(cardId) is null ? null : Prefix + cardId;

    /// <summary>
    /// Returns the artwork for a name from <see cref="GetSpriteName"/>, or null if it is the name of an icon.
    /// </summary>
    public static SKImage? FromSpriteName(string name) => name.StartsWith(Prefix) ? Load(name[Prefix.Length..]) : null;

    public static void Paint(SKCanvas canvas, SKImage picture, SKPoint center, float scale)
    {
        // Mipmaps take more time than everything else, and only small pictures need them.
        var isSmall = canvas.TotalMatrix.ScaleX * scale * Size < picture.Width * 0.5f;
        canvas.DrawImage(picture,
            SKRect.Create(center.X - Size / 2f * scale, center.Y - Size / 2f * scale, Size * scale, Size * scale),
            new SKSamplingOptions(SKFilterMode.Linear, isSmall ? SKMipmapMode.Linear : SKMipmapMode.None));
    }

    /// <summary>Paints the objects behind the figure.</summary>
    public static void PaintBehind(SKCanvas canvas, int cardId, SKPoint center, float scale)
    {
        if (Load(cardId + "-behind") is { } picture)
            Paint(canvas, picture, center, scale);
    }

    static SKImage? Load(string name) =>
        Loaded.GetOrAdd(name, static name =>
            Resources.Exists($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp")
            ? SKImage.FromEncodedData(Resources.File($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp"))
            : null);
}
