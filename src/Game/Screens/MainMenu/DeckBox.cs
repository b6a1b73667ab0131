using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The deck for the next match, with three of its cards.</summary>
public sealed class DeckBox : Component
{
    readonly CardRenderUI[] cards = new CardRenderUI[3];
    UILocLabelTextMesh deckNameLabel = null!, cardCountLabel = null!;
    SceneObject cardWindow = null!;
    Deck? deck;

    internal static DeckBox AddTo(SceneObject parent, Action onPressed)
    {
        var area = parent.AddArea("Deck");
        return area.Object.Add<DeckBox>(box =>
        {
            var window = area.Object.AddArea("Window");
            window.Fill(-40, 60, -40, -260);
            box.cardWindow = window.Object;
            window.Object.Add<ClipRect>();
            foreach (var (index, x, turn, lift) in (ReadOnlySpan<(int, float, float, float)>)
                [(1, -104, 8, -12), (2, 104, -8, -12), (0, 0, 0, 0)])
            {
                var card = CardTemplates.Menu(CardQuality.Medium).Instantiate<CardRenderUI>(window.Object);
                RectTransform.Of(card.Object)
                    .Place(new(0.5f, 0), new(x, 70 + lift), RectTransform.Of(card.Object).SizeDelta, new(0.5f));
                var width = RectTransform.Of(card.Object).SizeDelta.X;
                (card.Object.LocalScale, card.Object.LocalAngles) = (new(244 / width), new(0, 0, turn));
                box.cards[index] = card;
            }
            var board = area.Object.AddBoard(Palette.Lacquer, hasRivets: true);
            board.Area.Fill();
            board.Object.Add<Button>(button => button.OnClick += onPressed);
            box.deckNameLabel = board.Object.AddText("", TextStyle.Title with { Size = 46 });
            box.cardCountLabel = board.Object.AddLabel(0,
                TextStyle.Caption with { Size = 31, Color = Color.Parse("#FFDFB0") });
            box.cardCountLabel.Area.Fill(36, 12, 50, 76);
            var changeButton = board.Object.AddIconButton("cycle", Tone.Blue, onPressed);
            changeButton.Area.Place(new(1, 0.5f), new(-8, 0), new(76, 84), new(0.5f));
            box.SetOpen(true);
        });
    }

    public void Show(Deck? _deck)
    {
        deck = _deck;
        deckNameLabel.SetTextDirectly(deck?.name ?? "");
        cardCountLabel.Set(LocIDs.MainMenu_CardsInDeck, [$"{deck?.GetNumCards() ?? 0}"]);
        ShowCards();
    }

    /// <summary>A closed box shows only the name of the deck.</summary>
    public void SetOpen(bool isOpen)
    {
        this.Area.Place(Vector2.Zero, new(34, isOpen ? 556 : 494), new(472, isOpen ? 132 : 88));
        deckNameLabel.Area.Fill(36, isOpen ? 50 : 10, 62, 8);
        cardCountLabel.Object.SetActive(isOpen);
        cardWindow.SetActive(isOpen);
        ShowCards();
    }

    /// <summary>Cards are unloaded while they are hidden, so they have to be rendered again.</summary>
    protected override void OnEnable() => ShowCards();

    void ShowCards()
    {
        if (!cardWindow.IsActive)
            return;
        var coverCards = deck is null ? [] : DeckCover.ChooseCards(deck);
        for (var i = 0; i < cards.Length; i++)
        {
            cards[i].Object.SetActive(i < coverCards.Count);
            if (i < coverCards.Count)
                cards[i].RenderCard(coverCards[i]).Forget();
        }
    }
}
