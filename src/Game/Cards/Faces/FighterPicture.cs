using System.Collections.Concurrent;
using Korvu.Engine.Storage;
using Korvu.Game.UI.Materials;
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The pictures of the fighters as they stand on cards and on the board.</summary>
static class FighterPicture
{
    const string Prefix = "#";

    static readonly ConcurrentDictionary<int, SKImage?> Loaded = [];

    /// <summary>None for a card that shows something else.</summary>
    public static SKImage? Of(int cardId) => Loaded.GetOrAdd(cardId, static id =>
        Resources.Exists($"content/pictures/fighters/{id}.webp") ? SKImage.FromEncodedData(Resources.File($"content/pictures/fighters/{id}.webp")) : null);

    /// <summary>What the studio asks for to get the fighter's own picture; none where there is only an icon.</summary>
    public static string? NameOf(int cardId) => Of(cardId) is null ? null : Prefix + cardId;

    /// <summary>The picture behind such a name.</summary>
    public static SKImage? Named(string name) => name.StartsWith(Prefix) ? Of(int.Parse(name.AsSpan(Prefix.Length))) : null;

    /// <summary>Upright, with its feet in the middle of a line, as large as all others are unless it would not fit.</summary>
    public static void Stand(SKCanvas canvas, SKImage picture, SKPoint feet, SKSize room, float scale, float ink)
    {
        scale = MathF.Min(scale, MathF.Min(room.Width / picture.Width, room.Height / picture.Height));
        var (width, height) = (picture.Width * scale, picture.Height * scale);
        new Cutout(picture) { Ink = ink, Shadow = ink }.Paint(canvas, SKRect.Create(feet.X - width / 2, feet.Y - height, width, height));
    }
}
