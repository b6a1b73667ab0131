using Korvu.Records.Tables;

namespace Korvu.Rules.Tests;

public class DeckTests
{
    /// <summary>The only card set that the player's creature may use.</summary>
    const int AllowedCardSet = 5;

    readonly Owner owner = new();

    [Fact]
    public void Gold_and_standard_cards_have_separate_entries()
    {
        var deck = new Deck(7, null, 1);
        deck.AddCards([owner.AllCards[1], owner.AllCards[1], CreateGoldCard()]);
        Assert.Equal("New Deck (7)", deck.name);
        Assert.Equal((2, 3), (deck.cards.Count, deck.GetNumCardsOfID(1)));
    }

    [Fact]
    public void Removing_cards_from_a_copied_deck_does_not_change_the_original()
    {
        var original = CreateDeck((1, false, 2), (1, true, 1));
        var copy = new Deck(original);
        copy.RemoveCard(CreateGoldCard());
        copy.RemoveCard(owner.AllCards[1]);
        Assert.Equal((1, 3), (copy.GetNumCards(), original.GetNumCards()));
    }

    [Fact]
    public void Entries_that_break_a_rule_are_reported_and_removed()
    {
        var deck = CreateDeck((1, false, 2), (1, true, 1), (2, false, 1), (3, false, 1), (99, false, 1));
        Assert.Equal(
            "[Failed] : Cards[1, 1, 99, ] ", DeckValidation.AreAllDeckCardsUnderLimits(deck, owner).ToString());
        Assert.Equal("[Failed] : Cards[2, 99, ] ", DeckValidation.AreAllDeckCardsOwned(deck, owner).ToString());
        Assert.Equal("[Failed] : Cards[3, 99, ] ", DeckValidation.AreAllCardsValidForOurKorvu(deck, owner).ToString());

        DeckValidation.RemoveAllOffendingCardsFromDeck(deck, owner);
        Assert.Equal([(new CardID(1, true), 1)], deck.cards.Select(entry => (entry.id, entry.amount)));
        Assert.Equal(["The Deck New Deck (1) was found to be invalid; 5 cards were removed"], owner.Log);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_valid_deck_has_exactly_the_required_number_of_cards(int copyCount, bool isValid)
    {
        Assert.Equal(isValid, CreateDeck((1, false, copyCount)).IsValid(owner));
        Assert.Equal(isValid, new Deck(1, Enumerable.Repeat(new CardID(1, false), copyCount)).IsValid(owner));
    }

    /// <summary>
    /// A stored power of 0 means that the player has not chosen a power, unless the creature has a power with the id 0.
    /// </summary>
    [Theory]
    [InlineData(5, new[] { 3, 4 }, 5)]
    [InlineData(0, new[] { 3, 4 }, 3)]
    [InlineData(0, new[] { 3, 0 }, 0)]
    [InlineData(0, new int[0], 0)]
    public void A_stored_deck_without_a_power_gets_the_first_available_one(
        int storedPower, int[] availablePowers, int expectedPower)
    {
        owner.Powers = [.. availablePowers.Select(id => new KorvuPowerPlayfabData { korvuPowerID = id })];
        Assert.Equal(expectedPower, new Deck(
            new PlayfabDeck { kavomariID = 1, kavomariPower = storedPower }, owner).kavomariPower);

        // There is no creature with the id 404.
        Assert.Equal(storedPower, new Deck(
            new PlayfabDeck { kavomariID = 404, kavomariPower = storedPower }, owner).kavomariPower);
    }

    Card CreateGoldCard()
    {
        var standard = owner.AllCards[1];
        return new(standard._playfabData, standard._localData, null) { currentId = new CardID(1, true) };
    }

    static Deck CreateDeck(params (int id, bool isGold, int amount)[] entries) =>
        new(1, null, 1)
        {
            cards = [.. entries.Select(entry => new DeckEntry(new CardID(entry.id, entry.isGold), entry.amount))],
        };

    /// <summary>
    /// A player who owns the cards 1 and 3. His creature may use the cards 1 and 2. A deck has two cards, which may be
    /// copies of the same card.
    /// </summary>
    class Owner : IDeckOwner
    {
        public readonly Dictionary<int, Card> AllCards =
            new (int Id, int Set)[] { (1, AllowedCardSet), (2, AllowedCardSet), (3, 6) }.ToDictionary(
                card => card.Id,
                card => new Card(new PlayfabCardData { currentId = card.Id, cardSetID = card.Set, maxCopies = 2 },
                    new LocalCardData(), null));

        public readonly List<string> Log = [];

        public List<KorvuPowerPlayfabData> Powers = [];

        public int MaxNumCardsInDeck => 2;

        public Card? GetCard(CardID id) => AllCards.GetValueOrDefault(id.id);

        public bool OwnsCard(int cardId) => cardId is 1 or 3;

        public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
            korvuID == 1
                ? new KavomariCharacterPlayfabData { kavomariAttributes = [AllowedCardSet], diciplineID = 88 }
                : null;

        public Korvu_LocalData? GetKorvuLook(int korvuID) => null;

        public int GetCardSetIDFromTrait(string _trait) => 0;

        public IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitCardSetIds) => Powers;

        public void LogInfo(string message) => Log.Add(message);
    }
}
