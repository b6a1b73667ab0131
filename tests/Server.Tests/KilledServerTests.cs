using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>Kills the server program while players are shopping.</summary>
public sealed class KilledServerTests
{
    const int FirstDisciplineSetId = 88;

    readonly List<int> commonCardIds = GameTables.Shipped.CardCatalogue
        .Where(card => card is
        { cardRarityID: 0, baseDisciplineCard: false, cardSetID: > 0 and < FirstDisciplineSetId })
        .Select(card => card.currentId).ToList();

    [Fact]
    public async Task Every_answered_call_is_stored_and_no_call_is_stored_in_part()
    {
        using var server = await ServerProgram.StartAsync("--DeveloperFunctions", "true");
        var answerCount = 0;
        void OnAnswer()
        {
            if (Interlocked.Increment(ref answerCount) == 1000)
                _ = server.KillAsync();
        }
        var players =
            await Task.WhenAll(Enumerable.Range(0, 16).Select(_ => Shopper.CreateAsync(server.Address, OnAnswer)));

        // The players buy packs, open them and craft cards until the connection breaks.
        await Task.WhenAll(players.Select(player => player.ShopAsync(commonCardIds)));
        await server.KillAsync();
        Assert.InRange(answerCount, 1000, 1100);

        await server.StartProcessAsync();
        foreach (var player in players)
        {
            var stored = await player.ReadPossessionsAsync(server.Address);
            Assert.True(stored == player.Confirmed || stored == player.Pending,
                $"Found {stored}, after {player.Confirmed} and perhaps {player.Pending}.");
        }
    }

    sealed record Possessions(int Zozove, int Essence, int Packs, int Cards);

    sealed class Shopper(BackendConnection connection, Action onAnswer)
    {
        /// <summary>What the player owned after the last call that the server has answered.</summary>
        public Possessions Confirmed { get; private set; } = null!;

        /// <summary>What the player will own if the server executes the current call.</summary>
        public Possessions Pending { get; private set; } = null!;

        public static async Task<Shopper> CreateAsync(string address, Action onAnswer)
        {
            var connection = new BackendConnection(address);
            await connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", true));
            await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, 1_000_000));
            await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Essence, 1_000_000));
            var shopper = new Shopper(connection, onAnswer);
            shopper.Confirmed = shopper.Pending = await shopper.ReadPossessionsAsync(address);
            return shopper;
        }

        public async Task ShopAsync(List<int> cardIds)
        {
            try
            {
                foreach (var cardId in cardIds)
                {
                    await CallAndTrackAsync(Confirmed with
                    {
                        Zozove = Confirmed.Zozove - 100,
                        Packs = Confirmed.Packs + 1,
                    }, async () =>
                    {
                        await connection.CallAsync(
                            new PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, 100));
                        return true;
                    });
                    await CallAndTrackAsync(
                        Confirmed with { Packs = Confirmed.Packs - 1, Cards = Confirmed.Cards + 5 },
                        () => RunAsync("OpenCardPack",
                            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }));
                    await CallAndTrackAsync(
                        Confirmed with { Essence = Confirmed.Essence - 40, Cards = Confirmed.Cards + 1 },
                        () => RunAsync("CraftCards",
                            new CardCraftingData([new CardIDData(cardId, false, "", false)], [1])));
                }
            }
            catch (CallFailedException)
            {
                // The server was killed, as intended.
            }
        }

        public async Task<Possessions> ReadPossessionsAsync(string address)
        {
            using var newConnection = new BackendConnection(address) { Session = connection.Session };
            var inventory = await newConnection.CallAsync(new GetInventory());
            var records = await newConnection.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData]));
            var cards = records.Values
                .SelectMany(json => RecordJson.Read<AllPlayfabCardInventoryData>(json).allInventoryCards);
            return new Possessions(
                inventory.Currencies[VirtualCurrencies.Zozove], inventory.Currencies[VirtualCurrencies.Essence],
                inventory.Items.Sum(item => item.RemainingUses ?? 0),
                cards.Sum(row => row.countStandard + row.countGold));
        }

        async Task CallAndTrackAsync(Possessions expected, Func<Task<bool>> call)
        {
            Pending = expected;
            // A player who already has all copies of a card cannot craft another one.
            if (await call())
                Confirmed = expected;
            Pending = Confirmed;
            onAnswer();
        }

        async Task<bool> RunAsync(string function, object parameter) =>
            RecordJson.Read<ResultsData>(await connection.CallFunctionAsync(function, parameter)).results
            == ResultsType.Success;
    }
}
