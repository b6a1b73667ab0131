using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Records.Content;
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

    /// <summary>How much coarser the pictures of what lies behind are.</summary>
    public const int Softness = 2;

    const string Prefix = "#";

    static readonly ConcurrentDictionary<string, SKImage?> Loaded = [];

    /// <summary>Who or what the card shows, alone; none for a card that has no picture yet.</summary>
    public static SKImage? Of(int cardId) => Load(cardId.ToString());

    /// <summary>What the studio asks for to get a card's own picture; none where there is only an icon.</summary>
    public static string? NameOf(int cardId) => Of(cardId) is null ? null : Prefix + cardId;

    /// <summary>The picture behind such a name.</summary>
    public static SKImage? Named(string name) => name.StartsWith(Prefix) ? Load(name[Prefix.Length..]) : null;

    public static void Paint(SKCanvas canvas, SKImage picture, SKPoint middle, float scale)
    {
        // Smaller copies cost more than all the rest, and only small pictures need them.
        var isSmall = canvas.TotalMatrix.ScaleX * scale * Side < picture.Width * 0.5f;
        canvas.DrawImage(picture, SKRect.Create(middle.X - Side / 2f * scale, middle.Y - Side / 2f * scale, Side * scale, Side * scale),
            new SKSamplingOptions(SKFilterMode.Linear, isSmall ? SKMipmapMode.Linear : SKMipmapMode.None));
    }

    /// <summary>What is behind the figure and in the air around it.</summary>
    public static void PaintBehind(SKCanvas canvas, int cardId, SKPoint middle, float scale)
    {
        if (Load(cardId + "-behind") is { } picture)
            Paint(canvas, picture, middle, scale);
    }

    static SKImage? Load(string name) => Loaded.GetOrAdd(name, static name => Resources.Exists($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp")
        ? SKImage.FromEncodedData(Resources.File($"{ContentFiles.DefaultFolder}/pictures/cards/{name}.webp")) : null);
}
