/*
 * Builds a flat tile from a strip image, a squeezed name, a cost and a copy count. AddTo lays out
 * the parts and fixes whether the tile belongs to a deck list, which Refresh then uses to show or
 * blank the cost. Refresh also compares the new card and amount with the previous ones, so that
 * the tile bounces when a copy is added.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Decks;

/// <summary>A flat tile for a card in the list of a deck or in the history of a match.</summary>
public sealed class DeckBuilding_CardBanner : DeckBuilding_CardBase
{
    public const float Height = 50;

    UILocLabelTextMesh m_manaText = null!;
    ArtworkImage m_bannerBGImage = null!;
    bool isInDeckList;
    int m_amount;

    internal static DeckBuilding_CardBanner AddTo(SceneObject list, bool isInDeckList = true)
    {
        var area = list.AddArea("Banner");
        area.SizeDelta = new(380, Height);
        return area.Object.Add<DeckBuilding_CardBanner>(banner =>
        {
            banner.isInDeckList = isInDeckList;
            banner.m_bannerBGImage = area.Object.AddPainting(
                new BannerStrip(CardId: 0, new("#000000", "#000000", "#000000", ""),
                    Icon: "", IsGold: false),
                "Strip");
            banner.m_bannerBGImage.Area.Fill(6, 0, 8);
            banner.m_name = area.Object.AddText("", TextStyle.Caption with { Size = 30 },
                Engine.Text.TextAlignment.Left);
            // The name is squeezed, so its area must be wider than the name will be.
            const float horizontalScale = 0.86f, extraWidth = 250 * (1 / horizontalScale - 1);
            // With the pivot on the left edge, the squeeze leaves that edge in place. extraWidth
            // is 250 * (1 / 0.86 - 1), about 40.7, so the right margin in a deck list is about 83
            // - 40.7 = 42.3.
            banner.m_name.Area.Pivot = new(0, 0.5f);
            banner.m_name.Area.Fill(isInDeckList ? 47 : 24, 0, (isInDeckList ? 83 : 56) - extraWidth, 0);
            banner.m_name.Object.LocalScale = new(horizontalScale, 1, 1);
            banner.m_name.TextMesh.CharacterSpacing = -3;
            banner.m_manaText = area.Object.AddText("", TextStyle.Caption with { Size = 40 });
            banner.m_manaText.Area.Place(new(0, 0.5f), new(20, 0), new(60, 56), new(0.5f));
            var amountPaper = area.Object.AddCustomPainting(ShelfPainter.PaintCopyCountPaper, 10, "Amount");
            amountPaper.Area.Place(new(1, 0.5f), new(0, 0), new(48, 42));
            banner.m_amountText = amountPaper.Object.AddLabel(0, TextStyle.Body with { Size = 31 });
        });
    }

    public override void Refresh(UI_CardData uiCardData, int amount, int numOwned)
    {
        // This must be read before the base method replaces m_uicardData. A tile that has no card
        // yet does not count as showing the same card, so its first Refresh does not bounce.
        var isSameCard = m_uicardData?.Card.currentId == uiCardData.Card.currentId;
        var wasCopyAdded = isSameCard && amount > m_amount;
        m_amount = amount;
        base.Refresh(uiCardData, amount, numOwned);
        // The base method has just activated this parent for any amount above 0, so this line must
        // follow it to hide the count of a single copy.
        m_amountText!.Object.Parent!.SetActive(amount > 1);
        m_manaText.SetTextDirectly(isInDeckList ? $"{uiCardData.ManaCost}" : "");
        m_bannerBGImage.Artwork = BannerStrip.ForCard(uiCardData) with
        {
            FigureCenterFromRight = isInDeckList ? 84 : 46,
            ShowsCostDisc = isInDeckList,
        };
        if (wasCopyAdded)
            Bounce();
    }

    /// <summary>
    /// With one copy the whole tile disappears during the drag; with two or more it stays for the
    /// copies that remain.
    /// </summary>
    public override bool DisableCardOnDrag() => m_amount == 1;

    internal void Bounce()
    {
        // A bounce that is still running is stopped first, so that two tweens do not change the
        // scale at once.
        Object.KillTweens();
        Object.LocalScale = new(1.09f, 1.16f, 1);
        Object.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
    }
}
