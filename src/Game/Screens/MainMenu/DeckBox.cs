/*
 * Builds a wooden board with the name and size of a deck, and a window above it in which up to
 * three cover cards show. AddTo creates all children once and opens the box; after that, Show
 * changes the deck and SetOpen changes the layout. Both end in RefreshCards, which also runs when
 * the component is enabled, so the cards are rendered again whenever they may have become visible.
 */
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the deck for the next match.</summary>
public sealed class DeckBox : Component
{
    /// <summary>
    /// Index 0 is the upright card in the middle, 1 the tilted left one and 2 the tilted right one.
    /// </summary>
    readonly CardRenderUI[] cards = new CardRenderUI[3];
    UILocLabelTextMesh deckNameLabel = null!, cardCountLabel = null!;
    SceneObject cardsParent = null!;
    Deck? deck;

    internal static DeckBox AddTo(SceneObject parent, Action onPressed)
    {
        var area = parent.AddArea("Deck");
        return area.Object.Add<DeckBox>(box =>
        {
            var cardsArea = area.Object.AddArea("Window");
            cardsArea.Fill(left: -40, bottom: 60, right: -40, top: -260);
            box.cardsParent = cardsArea.Object;
            cardsArea.Object.Add<ClipRect>();
            foreach (var (index, x, angle, offsetY) in (ReadOnlySpan<(int, float, float, float)>)
                [(1, -104, 8, -12), (2, 104, -8, -12), (0, 0, 0, 0)])
            {
                var card = CardTemplates.MenuCard(CardQuality.Medium).Instantiate<CardRenderUI>(cardsArea.Object);
                RectTransform.Of(card.Object)
                    .Place(new(0.5f, 0), new(x, 70 + offsetY), RectTransform.Of(card.Object).SizeDelta,
                        pivot: new(0.5f));
                // Scales the card to a width of 244 whatever size its template has: a width of 488
                // would give a scale of 0.5.
                var originalWidth = RectTransform.Of(card.Object).SizeDelta.X;
                (card.Object.LocalScale, card.Object.LocalAngles) = (new(244 / originalWidth), new(0, 0, angle));
                box.cards[index] = card;
            }
            var board = area.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            board.Object.Add<Button>(button => button.OnClick += onPressed);
            box.deckNameLabel = board.Object.AddText("", TextStyle.Title with { Size = 46 });
            box.cardCountLabel = board.Object.AddText("",
                TextStyle.Caption with { Size = 31, Color = Color.Parse("#FFDFB0") });
            box.cardCountLabel.Area.Fill(left: 36, bottom: 12, right: 50, top: 76);
            var changeButton = board.Object.AddIconButton("cycle", Tone.Blue, onPressed);
            changeButton.Area.Place(new(1, 0.5f), new(-8, 0), new(76, 84), pivot: new(0.5f));
            // Must come last, because SetOpen uses the labels, the window and the cards assigned
            // above.
            box.SetOpen(true);
        });
    }

    /// <summary>
    /// Without a deck, the name is empty, the count is 0 and no card shows.
    /// </summary>
    public void Show(Deck? _deck)
    {
        deck = _deck;
        deckNameLabel.SetTextDirectly(deck?.name ?? "");
        cardCountLabel.Set(LocIDs.MainMenu_CardsInDeck, [$"{deck?.GetNumCards() ?? 0}"]);
        RefreshCards();
    }

    /// <summary>A closed box shows only the name of the deck.</summary>
    public void SetOpen(bool isOpen)
    {
        this.Area.Place(Vector2.Zero, new(34, isOpen ? 556 : 494), new(472, isOpen ? 132 : 88));
        deckNameLabel.Area.Fill(left: 36, bottom: isOpen ? 50 : 10, right: 62, top: 8);
        cardCountLabel.Object.SetActive(isOpen);
        cardsParent.SetActive(isOpen);
        // Needs the window's new active state, because RefreshCards does nothing while the window
        // is inactive.
        RefreshCards();
    }

    /// <summary>Cards lose their pictures while they are hidden.</summary>
    protected override void OnEnable() => RefreshCards();

    void RefreshCards()
    {
        if (!cardsParent.IsActive)
            return;
        var coverCardIds = deck is null ? [] : DeckCover.ChooseCards(deck);
        for (var i = 0; i < cards.Length; i++)
        {
            // Hides the places that have no cover card: with two ids, the middle and left cards
            // show and the right one doesn't.
            cards[i].Object.SetActive(i < coverCardIds.Count);
            if (i < coverCardIds.Count)
                cards[i].RenderCard(coverCardIds[i]).Forget();
        }
    }
}
