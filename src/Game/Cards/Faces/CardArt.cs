using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>
/// The pictures of the cards, which ship with the game. They are square, and all drawn to one scale: the face of a creature, or the thing
/// itself, is in the middle, and the feet stand on the lower edge.
/// </summary>
static class CardArt
{
    public const int Side = 600;

    /// <summary>From the middle down to where a creature stands.</summary>
    public const float Feet = 268;

    /// <summary>What the frame of a card leaves of the picture. Only figures and solid things may break it.</summary>
    public static readonly SKRect Window = new(74, 154, 526, 496);

    const string Prefix = "#";

    static readonly ConcurrentDictionary<int, SKImage?> Loaded = [];

    /// <summary>None for a card that has none yet.</summary>
    public static SKImage? Of(int cardId) => Loaded.GetOrAdd(cardId, static id =>
        Resources.Exists($"content/pictures/cards/{id}.webp") ? SKImage.FromEncodedData(Resources.File($"content/pictures/cards/{id}.webp")) : null);

    /// <summary>What the studio asks for to get a card's own picture; none where there is only an icon.</summary>
    public static string? NameOf(int cardId) => Of(cardId) is null ? null : Prefix + cardId;

    /// <summary>The picture behind such a name.</summary>
    public static SKImage? Named(string name) => name.StartsWith(Prefix) ? Of(int.Parse(name.AsSpan(Prefix.Length))) : null;

    public static void Paint(SKCanvas canvas, SKImage picture, SKPoint middle, float scale, SKPaint? paint = null) =>
        canvas.DrawImage(picture, SKRect.Create(middle.X - Side / 2f * scale, middle.Y - Side / 2f * scale, Side * scale, Side * scale),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
}
