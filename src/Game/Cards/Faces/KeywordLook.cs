/*
 * Maps a keyword to the base colour and the icon name that KeywordLabels.Paint uses for its label.
 */
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

static class KeywordLook
{
    /// <summary>
    /// The label's gradient is this colour lightened and darkened by 0.15, with the icon and the
    /// name in white on top, so a new colour has to contrast with white. A keyword without its own
    /// line gets a greyish label with "uncertainty" instead of an exception.
    /// </summary>
    public static (SKColor Color, string Icon) Get(CardPassivesEnum keyword) => keyword switch
    {
        CardPassivesEnum.Eager => (new(232, 110, 40), "sprint"),
        CardPassivesEnum.Guardian => (new(92, 112, 160), "shield"),
        CardPassivesEnum.Stealth => (new(84, 66, 128), "ninja-mask"),
        CardPassivesEnum.Block => (new(64, 150, 200), "checked-shield"),
        CardPassivesEnum.Speedy => (new(34, 166, 140), "wingfoot"),
        CardPassivesEnum.Mastery => (new(120, 80, 214), "spell-book"),
        CardPassivesEnum.Supremacy => (new(206, 150, 30), "laurel-crown"),
        CardPassivesEnum.Alpha => (new(196, 52, 64), "wolf-head"),
        CardPassivesEnum.Beta => (new(214, 96, 130), "two-shadows"),
        CardPassivesEnum.Redirect => (new(62, 132, 92), "divert"),
        CardPassivesEnum.Tough => (new(146, 104, 68), "stone-block"),
        CardPassivesEnum.Unbreakable => (new(84, 92, 120), "cut-diamond"),
        CardPassivesEnum.Stun => (new(226, 150, 20), "round-star"),
        _ => (new(120, 110, 130), "uncertainty"),
    };
}
