using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>Kills the real server program while it is working.</summary>
public sealed class KilledServerTests
{
    readonly List<int> commons = GameTables.Shipped.CardCatalogue
        .Where(card => card is { cardRarityID: 0, baseDisciplineCard: false, cardSetID: > 0 and < 88 })
        .Select(card => card.currentId).ToList();

    [Fact]
    public async Task Every_answered_call_is_stored_and_no_call_is_stored_in_part()
    {
        using var server = await ServerProgram.StartAsync("--DeveloperFunctions", "true");
        var answers = 0;
        void CountAnswer()
        {
            if (Interlocked.Increment(ref answers) == 1000)
                _ = server.KillAsync();
        }
        var players =
            await Task.WhenAll(Enumerable.Range(0, 16).Select(_ => Shopper.CreateAsync(server.Address, CountAnswer)));

        // The players buy, open and craft until the connection breaks.
        await Task.WhenAll(players.Select(player => player.ShopAsync(commons)));
        await server.KillAsync();
        Assert.InRange(answers, 1000, 1100);

        await server.RestartAsync();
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
        /// <summary>
        /// What the player owns after the last answered call, and what he owns if the unanswered call was executed too.
        /// </summary>
        public Possessions Confirmed { get; private set; } = null!;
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

        public async Task ShopAsync(List<int> commons)
        {
            try
            {
                foreach (var card in commons)
                {
                    await DoAsync(Confirmed with
                    {
                        Zozove = Confirmed.Zozove - 100,
                        Packs = Confirmed.Packs + 1,
                    }, async () =>
                    {
                        await connection.CallAsync(new PurchaseItem("Shop", "sc_korvu_cardpack1", "KB", 100));
                        return true;
                    });
                    await DoAsync(Confirmed with { Packs = Confirmed.Packs - 1, Cards = Confirmed.Cards + 5 },
                        () => RunAsync("OpenCardPack",
                            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }));
                    await DoAsync(Confirmed with { Essence = Confirmed.Essence - 40, Cards = Confirmed.Cards + 1 },
                        () => RunAsync("CraftCards",
                            new CardCraftingData([new CardIDData(card, false, "", false)], [1])));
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
            var texts = await newConnection.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData]));
            var cards = texts.Values
                .SelectMany(text => RecordJson.Read<AllPlayfabCardInventoryData>(text).allInventoryCards);
            return new Possessions(inventory.Currencies["KB"], inventory.Currencies["ES"],
                inventory.Items.Sum(item => item.RemainingUses ?? 0),
                cards.Sum(row => row.countStandard + row.countGold));
        }

        async Task DoAsync(Possessions next, Func<Task<bool>> call)
        {
            Pending = next;
            // Crafting a card of which the player has all copies is refused and changes nothing.
            if (await call())
                Confirmed = next;
            Pending = Confirmed;
            onAnswer();
        }

        async Task<bool> RunAsync(string function, object parameter) =>
            RecordJson.Read<ResultsData>(await connection.CallFunctionAsync(function, parameter)).results
            == ResultsType.Success;
    }
}
