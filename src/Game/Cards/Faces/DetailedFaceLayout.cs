using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>The measurements of a card as it looks in the hand and in menus.</summary>
static class DetailedFaceLayout
{
    /// <summary>With the margin around <see cref="CardArea"/>.</summary>
    public const float Width = 400, Height = 560;

    public static readonly SKRect CardArea = new(14, 14, 386, 546), PictureArea = new(32, 32, 368, 316);

    /// <summary>
    /// The figure may rise above the card, but it is cut off at the edges of this area. The background behind the
    /// figure fills <see cref="PictureArea"/>.
    /// </summary>
    public static readonly SKRect PortraitArea = new(16, -80, 384, 294);

    /// <summary>The centre of two square pictures: the figure, and the objects behind the figure.</summary>
    public static readonly SKPoint CardArtCenter = new(200, 141);
    public const float CardArtScale = 0.74f;

    public static readonly SKRect FallbackIconArea = new(62, 18, 338, 288);

    public static readonly SKRect RibbonArea = new(18, 288, 382, 344), NameArea = new(42, 291, 358, 337);
    public static readonly SKRect ParchmentArea = new(32, 320, 368, 526), TextArea = new(42, 346, 358, 488);

    public static readonly SKPoint CostPosition = new(52, 52), AttackPosition = new(54, 508),
        LifePosition = new(346, 508);
    public static readonly SKPoint RarityGemPosition = new(200, 518), LegendaryCrownPosition = new(200, 29),
        DisciplineOrTraitPosition = new(350, 50);

    public const float NumberDiscRadius = 44;
}
