/*
 * Checks how Deck stores and copies its cards, how DeckValidation reports and removes cards that
 * break a rule, and which power a stored deck ends up with. The nested Owner answers the questions
 * that the rules ask: which cards exist, who owns them, which sets a Korvu may use and how large a
 * deck is. Most validation tests build their deck with CreateDeck, which sets the entries
 * directly, so it can also contain ids for which no Card exists.
 */
using Korvu.Records.Tables;

namespace Korvu.Rules.Tests;

public class DeckTests
{
    const int KorvuId = 1, UnknownKorvuId = 404, DisciplineId = 88;
    const int AllowedSetId = 5, ForbiddenSetId = 6;
    /// <summary>
    /// Card 2 breaks the ownership rule and card 3 the set rule, while card 99 does not exist and
    /// so fails every rule. Card 1 can only break the copy limit.
    /// </summary>
    const int AllowedCardId = 1, NotOwnedCardId = 2, ForbiddenCardId = 3, UnknownCardId = 99;

    /// <summary>
    /// New for each test case, because tests change Powers and removal writes to LogMessages.
    /// </summary>
    readonly Owner owner = new();

    [Fact]
    public void Gold_and_standard_cards_have_separate_entries()
    {
        var deck = new Deck(_id: 7, _name: null, KorvuId);
        deck.AddCards([owner.ExistingCards[AllowedCardId], owner.ExistingCards[AllowedCardId], CreateGoldCard()]);
        // The two standard copies share one entry and the gold card has its own, but
        // GetNumCardsOfID counts across both: 2 + 1 = 3.
        Assert.Equal((2, 3), (deck.cards.Count, deck.GetNumCardsOfID(AllowedCardId)));
    }

    [Fact]
    public void A_deck_without_a_name_is_named_after_its_id() =>
        Assert.Equal("New Deck (7)", new Deck(_id: 7, _name: null, KorvuId).name);

    [Fact]
    public void Removing_cards_from_a_copy_of_a_deck_does_not_change_the_original_deck()
    {
        var original = CreateDeck(
            (AllowedCardId, isGold: false, amount: 2), (AllowedCardId, isGold: true, amount: 1));
        var copy = new Deck(original);
        // The gold amount falls from 1 to 0 and the standard amount from 2 to 1. If the copy
        // shared its list or its entries with the original, the original would no longer have 3
        // cards.
        copy.RemoveCard(CreateGoldCard());
        copy.RemoveCard(owner.ExistingCards[AllowedCardId]);
        Assert.Equal((1, 3), (copy.GetNumCards(), original.GetNumCards()));
    }

    [Fact]
    public void Each_deck_rule_reports_the_cards_that_break_it()
    {
        var deck = CreateInvalidDeck();
        // The allowed card has too many copies, so both its standard and its gold entry are reported.
        Assert.Equal($"[Failed] : Cards[{AllowedCardId}, {AllowedCardId}, {UnknownCardId}, ] ",
            DeckValidation.AreAllDeckCardsUnderLimits(deck, owner).ToString());
        // The forbidden card is missing here because it is owned. In the next check it is reported
        // because its set 6 is not among the Korvu's attributes, which hold only set 5.
        Assert.Equal($"[Failed] : Cards[{NotOwnedCardId}, {UnknownCardId}, ] ",
            DeckValidation.AreAllDeckCardsOwned(deck, owner).ToString());
        Assert.Equal($"[Failed] : Cards[{ForbiddenCardId}, {UnknownCardId}, ] ",
            DeckValidation.AreAllCardsValidForOurKorvu(deck, owner).ToString());
    }

    [Fact]
    public void Cards_that_break_a_deck_rule_are_removed()
    {
        var deck = CreateInvalidDeck();
        DeckValidation.RemoveAllOffendingCardsFromDeck(deck, owner);
        // The allowed card has one copy too many. The two standard copies share an entry, so both are removed, and the
        // gold copy stays.
        Assert.Equal(
            [(new CardID(AllowedCardId, _isGold: true), 1)], deck.cards.Select(entry => (entry.id, entry.amount)));
        // The deck has 2 + 1 + 1 + 1 + 1 = 6 cards. Two standard copies and the three other
        // invalid cards go, which makes 5.
        Assert.Equal(["The Deck New Deck (1) was found to be invalid; 5 cards were removed"], owner.LogMessages);
    }

    /// <summary>
    /// The owner's MaxNumCardsInDeck is 2 and serves as the required size too, so one card is too
    /// few. Two copies are also within the card's own limit of 2.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_valid_deck_has_exactly_the_required_number_of_cards(int copyCount, bool isValid)
    {
        Assert.Equal(isValid, CreateDeck((AllowedCardId, isGold: false, copyCount)).IsValid(owner));
        // Builds the same deck from a plain list of ids, so that both ways of creating a deck have
        // to give the same answer.
        var cardIds = Enumerable.Repeat(new CardID(AllowedCardId, _isGold: false), copyCount);
        Assert.Equal(isValid, new Deck(KorvuId, cardIds).IsValid(owner));
    }

    /// <summary>The power id 0 means "no power", unless the Korvu has a power with the id 0.</summary>
    [Theory]
    [InlineData(5, new[] { 3, 4 }, 5)]
    [InlineData(0, new[] { 3, 4 }, 3)]
    [InlineData(0, new[] { 3, 0 }, 0)]
    [InlineData(0, new int[0], 0)]
    public void A_stored_deck_gets_the_first_available_power_only_if_it_has_none(
        int storedPowerId, int[] availablePowerIds, int expectedPowerId)
    {
        // The order matters, because the first power in the list is the replacement. A stored
        // power other than 0 is kept even if the Korvu does not offer it, as with 5 and the powers
        // 3 and 4.
        owner.Powers = [.. availablePowerIds.Select(id => new KorvuPowerPlayfabData { korvuPowerID = id })];
        var storedDeck = new PlayfabDeck { kavomariID = KorvuId, kavomariPower = storedPowerId };
        Assert.Equal(expectedPowerId, new Deck(storedDeck, owner).kavomariPower);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(0)]
    public void A_stored_deck_of_an_unknown_Korvu_keeps_its_power(int storedPowerId)
    {
        // A power is on offer, so a stored 0 that stays 0 shows that an unknown Korvu gets no
        // replacement.
        owner.Powers = [new() { korvuPowerID = 3 }];
        var storedDeck = new PlayfabDeck { kavomariID = UnknownKorvuId, kavomariPower = storedPowerId };
        Assert.Equal(storedPowerId, new Deck(storedDeck, owner).kavomariPower);
    }

    /// <summary>
    /// Shares its data with the standard card and differs only in its CardID, so both count towards
    /// the same copy limit.
    /// </summary>
    Card CreateGoldCard()
    {
        var standardCard = owner.ExistingCards[AllowedCardId];
        return new(standardCard._playfabData, standardCard._localData, null)
        {
            currentId = new CardID(AllowedCardId, _isGold: true),
        };
    }

    /// <summary>
    /// The order of the entries matters, because the expected reports list the ids in this order.
    /// </summary>
    static Deck CreateInvalidDeck() => CreateDeck(
        (AllowedCardId, isGold: false, amount: 2), (AllowedCardId, isGold: true, amount: 1),
        (NotOwnedCardId, isGold: false, amount: 1), (ForbiddenCardId, isGold: false, amount: 1),
        (UnknownCardId, isGold: false, amount: 1));

    /// <summary>
    /// Cards are set as entries because AddCards takes Card objects, and the unknown id has none.
    /// The missing name leads to "New Deck (1)" in the log message.
    /// </summary>
    static Deck CreateDeck(params (int id, bool isGold, int amount)[] entries) =>
        new(_id: 1, _name: null, KorvuId)
        {
            cards = [.. entries.Select(entry => new DeckEntry(new CardID(entry.id, entry.isGold), entry.amount))],
        };

    class Owner : IDeckOwner
    {
        public readonly Dictionary<int, Card> ExistingCards =
            new (int Id, int SetId)[]
            {
                (AllowedCardId, AllowedSetId), (NotOwnedCardId, AllowedSetId), (ForbiddenCardId, ForbiddenSetId),
            }.ToDictionary(
                card => card.Id,
                card => new Card(new PlayfabCardData { currentId = card.Id, cardSetID = card.SetId, maxCopies = 2 },
                    new LocalCardData(), null));

        public readonly List<string> LogMessages = [];

        public List<KorvuPowerPlayfabData> Powers = [];

        public int MaxNumCardsInDeck => 2;

        /// <summary>
        /// Ignores whether the id is gold, so both versions find the same card. Unknown ids give
        /// null.
        /// </summary>
        public Card? GetCard(CardID id) => ExistingCards.GetValueOrDefault(id.id);

        /// <summary>
        /// The forbidden card counts as owned, so that it breaks the set rule alone.
        /// </summary>
        public bool OwnsCard(int cardId) => cardId is AllowedCardId or ForbiddenCardId;

        public KavomariCharacterPlayfabData? GetKorvu(int korvuID) =>
            korvuID == KorvuId
                ? new KavomariCharacterPlayfabData
                {
                    kavomariAttributes = [AllowedSetId], diciplineID = DisciplineId,
                }
                : null;

        public Korvu_LocalData? GetKorvuLook(int korvuID) => null;

        public int GetCardSetIDFromTrait(string _trait) => 0;

        /// <summary>
        /// Ignores the traits, so a test decides through Powers what is on offer.
        /// </summary>
        public IReadOnlyList<KorvuPowerPlayfabData> GetPowers(List<int> traitIds) => Powers;

        public void LogInfo(string message) => LogMessages.Add(message);
    }
}
