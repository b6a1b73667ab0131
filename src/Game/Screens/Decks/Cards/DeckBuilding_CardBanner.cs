using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Decks;

/// <summary>A flat tile for a card in a list.</summary>
public sealed class DeckBuilding_CardBanner : DeckBuilding_CardBase
{
    public const float Height = 50;

    UILocLabelTextMesh m_manaText = null!;
    Painting m_bannerBGImage = null!;
    bool isInDeck;
    int m_amount;

    internal static DeckBuilding_CardBanner AddTo(SceneObject list, bool isInDeck = true)
    {
        var area = list.AddArea("Banner");
        area.SizeDelta = new(380, Height);
        return area.Object.Add<DeckBuilding_CardBanner>(banner =>
        {
            banner.isInDeck = isInDeck;
            banner.m_bannerBGImage = area.Object.AddPainting(
                new BannerStrip(CardId: 0, new("#000000", "#000000", "#000000", ""), FigureIcon: "", IsGold: false),
                "Strip");
            banner.m_bannerBGImage.Area.Fill(6, 0, 8);
            banner.m_name = area.Object.AddText("", TextStyle.Caption with { Size = 30 },
                Engine.Text.TextAlignment.Left);
            const float horizontalScale = 0.86f;
            banner.m_name.Area.Pivot = new(0, 0.5f);
            banner.m_name.Area.Fill(isInDeck ? 47 : 24, 0, (isInDeck ? 83 : 56) + 250 * (1 - 1 / horizontalScale), 0);
            banner.m_name.Object.LocalScale = new(horizontalScale, 1, 1);
            banner.m_name.TextMesh.CharacterSpacing = -3;
            banner.m_manaText = area.Object.AddText("", TextStyle.Caption with { Size = 40 });
            banner.m_manaText.Area.Place(new(0, 0.5f), new(20, 0), new(60, 56), new(0.5f));
            var amountPaper = area.Object.AddCustomPainting(ShelfPainter.PaintAmountPaper, 10, "Amount");
            amountPaper.Area.Place(new(1, 0.5f), new(0, 0), new(48, 42));
            banner.m_amountText = amountPaper.Object.AddLabel(0, TextStyle.Body with { Size = 31 });
        });
    }

    public override void Refresh(UI_CardData uiCardData, int amount, int numOwned)
    {
        var isSameCard = m_uicardData?.Card.currentId == uiCardData.Card.currentId;
        var wasCopyAdded = isSameCard && amount > m_amount;
        m_amount = amount;
        base.Refresh(uiCardData, amount, numOwned);
        m_amountText!.Object.Parent!.SetActive(amount > 1);
        m_manaText.SetTextDirectly(isInDeck ? $"{uiCardData.ManaCost}" : "");
        m_bannerBGImage.Artwork = BannerStrip.ForCard(uiCardData) with
        {
            FigureCenterFromRight = isInDeck ? 84 : 46,
            ShowsCostDisc = isInDeck,
        };
        if (wasCopyAdded)
            Bounce();
    }

    public override bool DisableCardOnDrag() => m_amount == 1;

    internal void Bounce()
    {
        Object.KillTweens();
        Object.LocalScale = new(1.09f, 1.16f, 1);
        Object.ScaleTo(1, 0.35f).WithEase(Ease.OutBack);
    }
}
