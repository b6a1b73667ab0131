/*
 * Shows a deck as a fan of cards above a nameplate with its name, size, discipline, power and mana
 * curve. AddTo builds the objects once, the fan under one parent and the nameplate under another,
 * so that something can be drawn between them. SetupDeck then fills these objects for a deck or
 * hides them, and can be called again for another deck.
 */
using Korvu.Records.Content;

namespace Korvu.Game.Screens.Decks;

/// <summary>A deck in the deck selection: a fan of up to three cards with a nameplate.</summary>
public sealed class DeckBuilding_2DDeck : Component
{
    /// <summary>
    /// Index 0 is the large card in the middle, 1 the left one and 2 the right one.
    /// </summary>
    readonly CompactCard[] cards = new CompactCard[3];
    SceneObject cardFan = null!, nameplate = null!;
    UILocLabelTextMesh m_DeckName = null!, m_DeckSizeName = null!, m_DisciplineName = null!;
    Image m_PowerIcon = null!;
    ManaCurve manaCurve = null!;

    /// <summary>
    /// Tells whether the last SetupDeck had a deck to show. The slot uses it to choose between the
    /// deck and its empty look.
    /// </summary>
    public bool IsShown => cardFan.IsActiveSelf;

    internal static DeckBuilding_2DDeck AddTo(SceneObject cardsParent, SceneObject nameplateParent)
    {
        var fanArea = cardsParent.AddArea("Cards");
        fanArea.Fill();
        return nameplateParent.Add<DeckBuilding_2DDeck>(deck =>
        {
            deck.cardFan = fanArea.Object;
            // The middle card is created last, so that it lies over the two side cards, but it has
            // index 0 and so gets the first cover card.
            foreach (var (index, x, y, angle, width) in (ReadOnlySpan<(int, float, float, float, float)>)
                [(1, -104, -70, 9, 178), (2, 104, -70, -9, 178), (0, 0, -36, 0, 214)])
            {
                var cardArea = fanArea.Object.AddArea("Card");
                cardArea.Place(new(0.5f, 1), new(x, y), new(width, width * 1.415f), new(0.5f, 1));
                cardArea.Object.LocalAngles = new(0, 0, angle);
                deck.cards[index] = CompactCard.AddTo(cardArea.Object);
            }
            deck.AddNameplate(nameplateParent);
        });
    }

    public void SetupDeck(Deck? deckData)
    {
        // A null deck and a deck with fewer than two entries in its card list both count as
        // nothing to show.
        var isShown = deckData is { cards.Count: > 1 };
        cardFan.SetActive(isShown);
        nameplate.SetActive(isShown);
        if (!isShown)
            return;
        m_DeckName.SetTextDirectly(deckData!.name);
        var (cardCount, maxCardCount) =
            (deckData.GetNumCards(), GameTables.Shipped.MatchSettings.MaxNumCardsInDeck);
        m_DeckSizeName.SetTextDirectly($"{cardCount}/{maxCardCount}");
        // Green means exactly full. Red marks a deck with too few cards as well as one with too
        // many.
        m_DeckSizeName.TextColour = Color.Parse(cardCount == maxCardCount ? "#1F7A50" : "#D8352E");
        // Uses discipline 0 if the Korvu isn't in the inventory, so that the lookup of the card
        // set still has an id.
        var disciplineId =
            KorvuService.instance.GetFullKorvuItemFromInventory(deckData.kavomariID)?.playfabData.diciplineID ?? 0;
        m_DisciplineName.Set(new LocID(CardService.instance.GetCardSet(disciplineId)?.locName ?? ""));
        m_PowerIcon.Sprite = DeckEmblems.GetPowerIcon(AbilityService.instance.GetKorvPowerData(deckData.kavomariPower));
        SetManaCurve(deckData);

        var coverCards = DeckCover.ChooseCards(deckData);
        // With two cover cards, the middle and left cards are filled and the right one is hidden.
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i].Object.SetActive(i < coverCards.Count);
            if (i < coverCards.Count)
                cards[i].Show(coverCards[i]);
        }
    }

    public void SetManaCurve(Deck deckData) => manaCurve.Show(deckData);

    void AddNameplate(SceneObject parent)
    {
        var paper = parent.AddPaper();
        // The nameplate lies over the slot's tap area and must not catch the taps.
        paper.IsRaycastTarget = false;
        paper.Area.Place(new(0.5f, 0), new(0, 40), new(388, 122));
        nameplate = paper.Object;
        m_DeckName = nameplate.AddText("", TextStyle.PaperTitle with { Size = 42 });
        m_DeckName.Area.Fill(24, 62, 24, 4);
        var medal = nameplate.AddCustomPainting(DeckEmblems.PaintPowerDisc, overhang: 14, "Power");
        medal.Area.Place(Vector2.Zero, new(16, 10), new(56, 56));
        // This icon only fills the place until SetupDeck sets the one for the deck's power.
        m_PowerIcon = medal.Object.AddIcon("fireball");
        m_PowerIcon.Area.Fill(9, 9, 9, 9);
        manaCurve = ManaCurve.AddTo(nameplate, showsCosts: false);
        manaCurve.Object.Get<RectTransform>()!.Place(Vector2.Zero, new(84, 14), new(168, 46));
        m_DeckSizeName = nameplate.AddText("", TextStyle.PaperTitle with { Size = 40 },
            Engine.Text.TextAlignment.Right);
        m_DeckSizeName.Area.Place(new(1, 0), new(-16, 8), new(116, 56));
        var ribbon = nameplate.AddPainting(new ClothStrip(Palette.Violet), "Discipline");
        ribbon.IsRaycastTarget = false;
        ribbon.Area.Place(new(0.5f, 1), new(0, 30), new(210, 42), new(0.5f));
        m_DisciplineName = ribbon.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 28 });
        m_DisciplineName.Area.Fill(20, 0, 20, 2);
    }
}
