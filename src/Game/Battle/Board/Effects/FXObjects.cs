using Korvu.Game.Cards.Pictures;
using SkiaSharp;

namespace Korvu.FX;

/// <summary>
/// Painted objects for effects, in the style of the cards. The pictures ship with the game. `cast content/pictures/cast
/// thing-bomb` renders one of them again.
/// </summary>
static class FXObjects
{
    public const string Prefix = "thing-";

    const int Size = 160, Ink = 5;

    static readonly Dictionary<string, (string Prop, string Color)> props = new()
    {
        ["balloon"] = ("🎈", ""), ["banknote"] = ("💵", ""), ["bathtub"] = ("🛁", ""), ["bolt"] = ("⚡", ""),
        ["bomb"] = ("💣", ""), ["book"] = ("📖", ""),
        ["bubbles"] = ("🫧", ""), ["bullets"] = ("bullets", "#FFC94A"), ["cap"] = ("🎓", ""),
        ["club"] = ("wood-club", "#C8824A"), ["coin"] = ("🪙", ""), ["cure"] = ("health-normal", "#7CE08A"),
        ["detour"] = ("divert", "#7CE08A"),
        ["feather"] = ("feather", "#5A4A80"), ["first-aid"] = ("first-aid-kit", "#FF5A5A"), ["flower"] = ("🌸", ""),
        ["ghost"] = ("👻", ""), ["heart"] = ("💗", ""),
        ["jester-hat"] = ("jester-hat", "#FF7AC8"), ["lasso"] = ("lasso", "#E0A050"), ["leaf"] = ("🍃", ""),
        ["meal"] = ("🍲", ""), ["more"] = ("upgrade", "#8CE05A"), ["less"] = ("upgrade", "#9A68E0"),
        ["paw"] = ("paw-print", "#FF7A4A"), ["rage"] = ("💢", ""),
        ["megaphone"] = ("📣", ""), ["mirror"] = ("🪞", ""), ["rain"] = ("🌧️", ""), ["raven"] = ("raven", "#5A4A80"),
        ["shield"] = ("🛡️", ""),
        ["skull"] = ("☠️", ""), ["snowflake"] = ("❄️", ""), ["sprout"] = ("🌱", ""), ["star"] = ("⭐", ""),
        ["sword"] = ("*sword", ""),
        ["swords"] = ("⚔️", ""), ["whistle"] = ("whistle", "#7AC8FF"), ["wolf"] = ("🐺", ""),
    };

    public static IEnumerable<KeyValuePair<string, Func<Task<SKImage>>>> All =>
        props.Select(static entry =>
            KeyValuePair.Create(Prefix + entry.Key, () => Task.FromResult(Paint(entry.Value.Prop, entry.Value.Color))));

    /// <summary>
    /// The outline is thicker than on a card, because the pictures are small and only visible for a short time.
    /// </summary>
    static SKImage Paint(string prop, string color)
    {
        using var surface =
            SKSurface.Create(new SKImageInfo(Size, Size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        new Cutout(PropPictures.Get(prop, color)) { OutlineWidth = Ink, Shadow = 0 }
            .Paint(surface.Canvas, SKRect.Inflate(SKRect.Create(Size, Size), -Ink, -Ink));
        return surface.Snapshot();
    }
}
