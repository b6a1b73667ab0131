using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>
/// A deck in the deck selection, where each creature has a boat for its decks. It looks like a fan of three cards. A
/// label shows its name, discipline, power, mana curve and size.
/// </summary>
public sealed class DeckBuilding_2DDeck : Component
{
    readonly ShortCard[] cards = new ShortCard[3];
    SceneObject content = null!, label = null!;
    UILocLabelTextMesh m_DeckName = null!, m_DeckSizeName = null!, m_DisciplineName = null!;
    Image m_PowerIcon = null!;
    ManaCurve curve = null!;

    public bool IsShown => content.IsActiveSelf;

    /// <param name="back">The parent of the cards, behind the side of the boat.</param>
    /// <param name="front">The parent of the label, in front of the side of the boat.</param>
    internal static DeckBuilding_2DDeck AddTo(SceneObject back, SceneObject front)
    {
        var content = back.AddArea("Cards");
        content.Fill();
        return front.Add<DeckBuilding_2DDeck>(deck =>
        {
            deck.content = content.Object;
            foreach (var (index, x, y, angle, width) in (ReadOnlySpan<(int, float, float, float, float)>)
                [(1, -104, -70, 9, 178), (2, 104, -70, -9, 178), (0, 0, -36, 0, 214)])
            {
                var cardArea = content.Object.AddArea("Card");
                cardArea.Place(new(0.5f, 1), new(x, y), new(width, width * 1.415f), new(0.5f, 1));
                cardArea.Object.LocalAngles = new(0, 0, angle);
                deck.cards[index] = ShortCard.AddTo(cardArea.Object);
            }
            deck.AddLabel(front);
        });
    }

    public void SetupDeck(Deck? deckData)
    {
        var isShown = deckData is { cards.Count: > 1 };
        content.SetActive(isShown);
        label.SetActive(isShown);
        if (!isShown)
            return;
        m_DeckName.SetTextDirectly(deckData!.name);
        var (count, maxCount) = (deckData.GetNumCards(), GameTables.Shipped.MatchSettings.MaxNumCardsInDeck);
        m_DeckSizeName.SetTextDirectly($"{count}/{maxCount}");
        m_DeckSizeName.TextColour = Color.Parse(count == maxCount ? "#1F7A50" : "#D8352E");
        var discipline =
            KorvuService.instance.GetFullKorvuItemFromInventory(deckData.kavomariID)?.playfabData.diciplineID ?? 0;
        m_DisciplineName.Set(new LocID(CardService.instance.GetCardSet(discipline)?.locName ?? ""));
        m_PowerIcon.Sprite = DeckEmblems.GetPowerIcon(AbilityService.instance.GetKorvPowerData(deckData.kavomariPower));
        SetManaCurve(deckData);

        var coverCards = DeckCover.ChooseCards(deckData);
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i].Object.SetActive(i < coverCards.Count);
            if (i < coverCards.Count)
                cards[i].Show(coverCards[i]);
        }
    }

    public void SetManaCurve(Deck deckData) => curve.Show(deckData);

    void AddLabel(SceneObject front)
    {
        var paper = front.AddPaper();
        paper.IsRaycastTarget = false;
        paper.Area.Place(new(0.5f, 0), new(0, 40), new(388, 122));
        label = paper.Object;
        m_DeckName = label.AddText("", TextStyle.Heading with { Size = 42 });
        m_DeckName.Area.Fill(24, 62, 24, 4);
        var medal = label.AddCustomPainting(DeckEmblems.PaintPowerDisc, 14, "Power");
        medal.Area.Place(Vector2.Zero, new(16, 10), new(56, 56));
        m_PowerIcon = medal.Object.AddIcon("fireball");
        m_PowerIcon.Area.Fill(9, 9, 9, 9);
        curve = ManaCurve.AddTo(label, showsCosts: false);
        curve.Object.Get<RectTransform>()!.Place(Vector2.Zero, new(84, 14), new(168, 46));
        m_DeckSizeName = label.AddText("", TextStyle.Heading with { Size = 40 }, Engine.Text.TextAlignment.Right);
        m_DeckSizeName.Area.Place(new(1, 0), new(-16, 8), new(116, 56));
        var ribbon = label.AddPainting(new ClothStrip(Palette.Violet), "Discipline");
        ribbon.IsRaycastTarget = false;
        ribbon.Area.Place(new(0.5f, 1), new(0, 30), new(210, 42), new(0.5f));
        m_DisciplineName = ribbon.Object.AddLabel(0, TextStyle.Caption with { Size = 28 });
        m_DisciplineName.Area.Fill(20, 0, 20, 2);
    }
}
