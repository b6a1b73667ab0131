/*
 * Builds a player in memory from the shipped tables, so that cards, Korvu and decks can be used
 * without a server. SignIn has to run first, because AddKorvuAndDecks writes into the user that
 * ServerService then holds. AddKorvuAndDecks stores Korvu, card backs and deck records, raises the
 * player data events, and finally fills the decks that CardService provides.
 */
using Korvu.Records.Calls;
using Korvu.Records.Content;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Developer.Showroom;

/// <summary>Simulates a signed-in player for tools and tests that need cards but no server.</summary>
static class SimulatedPlayer
{
    /// <summary>Signs in a player who owns two copies of every card.</summary>
    public static void SignIn() =>
        SignIn(GameTables.Shipped.CardRules, GameTables.Shipped.CardRules.ConvertAll(card =>
            new PlayFabInventoryCardData
            {
                itemId = card.currentId, itemInstanceId = $"{card.currentId}", countStandard = 2,
            }));

    public static void SignIn(List<PlayfabCardData> catalogue, List<PlayFabInventoryCardData> ownedCards)
    {
        var session = new PlayerSession(PlayerId: "Nobody", Ticket: "", Expires: default, NewlyCreated: false);
        var user = new User(new PlayFabUser(session, _displayName: null), new PlayFabServerAdapter());
        user.UserData.SetNewDisplayName("Nala#12");
        user.UserContentTitleData.playfabCatalogCardDataList = catalogue;
        user.UserPlayerData.userPlayfabInventoryCardData.allInventoryCards = ownedCards;
        // This comes last, so that the user already has a name, a catalogue and cards when
        // ServerService receives it.
        ServerService.SignInWithoutServer(user);
    }

    /// <summary><see cref="CardService"/> and <see cref="CardBackService"/> must be running.</summary>
    public static void AddKorvuAndDecks()
    {
        var player = ServerService.User.UserPlayerData;
        var cardSets = GameTables.Shipped.CardSets.allCardSets;
        var looks = GameTables.Shipped.KorvuLooks.korvuLocalData;
        var disciplines = GameTables.Shipped.Disciplines.allDisciplines;
        string[] korvuNames = ["Biscuit", "Domino", "Momo"];
        const int lookIndexStep = 1234;
        for (var i = 0; i < korvuNames.Length; i++)
        {
            // The indexes are 0, 1234 and 2468, so the table needs at least 2469 looks. The decks
            // below use the same formula to refer to these Korvu.
            var look = looks[i * lookIndexStep];
            // The outer key is the name of the Korvu and the inner key is its id. A trait without
            // a card set of the same name gets the id 0.
            player.userKorvuCollectionData[korvuNames[i]] = new()
            {
                [look.id] = new()
                {
                    kavomariID = look.id, korvuName = korvuNames[i], diciplineID = disciplines[i].id,
                    kavomariAttributes = [.. look.GetTraitNames()
                        .Select(trait => cardSets.Find(set => set.name == trait)?.currentId ?? 0)],
                },
            };
            player.userKorvuSlotsData.allActiveSlots.Add(new() { slotID = i, korvuID = look.id });
        }
        // The ids 0 to 7 leave out the random card back, 12, and Torvik's Favour, 13.
        for (var cardBackId = 0; cardBackId < 8; cardBackId++)
            CardBackService.instance!.AddNewCardBack(cardBackId);
        (int KorvuIndex, string Name, bool IsFull)[] decks = [(0, "Still Waters", true),
            (0, "Wag the Wizard", false), (1, "Spot On", true)];
        // If the player had no deck, the game would ask the server to store one.
        player.userDecksOwnedData.allOwnedDecks =
            [.. decks.Select((deck, i) => new PlayfabDeck
            {
                DeckID = i + 1, name = deck.Name, kavomariID = looks[deck.KorvuIndex * lookIndexStep].id,
            })];
        // The events have to precede the loop below, which takes its decks from CardService and
        // not from the list stored above.
        ServerService.RaisePlayerDataEvents();

        var cardService = CardService.instance;
        // Zip pairs the decks by position, so the full or partial state is right only if
        // CardService keeps the order of the list above.
        foreach (var (deck, (_, _, isFull)) in cardService.userDecks.Zip(decks))
        {
            // If no cards are suggested, the deck gets none. A deck that is not full then loses
            // the first third of its cards, rounded down: 30 cards become 20.
            deck.AddCards(cardService.GetPrioritisedCardsToFillDeck(deck) ?? []);
            if (!isFull)
                deck.cards.RemoveRange(0, deck.cards.Count / 3);
        }
        // The first deck is one of the full ones, so the player starts with a deck that was not
        // shortened.
        cardService.SetPlayerDeck(cardService.userDecks[0]);
    }
}
