using Korvu.Game.Cards.Pictures;
using SkiaSharp;

namespace Korvu.FX;

/// <summary>Paints the objects that appear in battle effects.</summary>
static class FXObjects
{
    public const string PicturePrefix = "thing-";

    const int PictureSize = 160, OutlineWidth = 5;

    /// <summary>
    /// Emojis, icons with a colour, and 3D models (marked by *). The game shows stored pictures of them. After a
    /// change to an object, such as the bomb, replace its picture with
    /// `dotnet run --project src/Game -- cast content/pictures/cast thing-bomb`.
    /// </summary>
    static readonly Dictionary<string, (string Source, string Color)> objectsByName = new()
    {
        ["balloon"] = ("🎈", ""), ["banknote"] = ("💵", ""), ["bathtub"] = ("🛁", ""), ["bolt"] = ("⚡", ""),
        ["bomb"] = ("💣", ""), ["book"] = ("📖", ""),
        ["bubbles"] = ("🫧", ""), ["bullets"] = ("bullets", "#FFC94A"), ["cap"] = ("🎓", ""),
        ["club"] = ("wood-club", "#C8824A"), ["coin"] = ("🪙", ""), ["cure"] = ("health-normal", "#7CE08A"),
        ["detour"] = ("divert", "#7CE08A"),
        ["feather"] = ("feather", "#5A4A80"), ["first-aid"] = ("first-aid-kit", "#FF5A5A"), ["flower"] = ("🌸", ""),
        ["ghost"] = ("👻", ""), ["heart"] = ("💗", ""),
        ["jester-hat"] = ("jester-hat", "#FF7AC8"), ["lasso"] = ("lasso", "#E0A050"), ["leaf"] = ("🍃", ""),
        ["meal"] = ("🍲", ""), ["more"] = ("upgrade", "#8CE05A"),
        // The battle effect that shows "less" turns this arrow upside down.
        ["less"] = ("upgrade", "#9A68E0"),
        ["paw"] = ("paw-print", "#FF7A4A"), ["rage"] = ("💢", ""),
        ["megaphone"] = ("📣", ""), ["mirror"] = ("🪞", ""), ["rain"] = ("🌧️", ""), ["raven"] = ("raven", "#5A4A80"),
        ["shield"] = ("🛡️", ""),
        ["skull"] = ("☠️", ""), ["snowflake"] = ("❄️", ""), ["sprout"] = ("🌱", ""), ["star"] = ("⭐", ""),
        ["sword"] = ("*sword", ""),
        ["swords"] = ("⚔️", ""), ["whistle"] = ("whistle", "#7AC8FF"), ["wolf"] = ("🐺", ""),
    };

    public static IEnumerable<KeyValuePair<string, Func<Task<SKImage>>>> All =>
        objectsByName.Select(static entry =>
            KeyValuePair.Create(PicturePrefix + entry.Key,
                () => Task.FromResult(Paint(entry.Value.Source, entry.Value.Color))));

    static SKImage Paint(string source, string color)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo(PictureSize, PictureSize, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        new Cutout(PropPictures.Get(source, color)) { OutlineWidth = OutlineWidth, ShadowSize = 0 }
            .Paint(surface.Canvas,
                SKRect.Inflate(SKRect.Create(PictureSize, PictureSize), -OutlineWidth, -OutlineWidth));
        return surface.Snapshot();
    }
}
