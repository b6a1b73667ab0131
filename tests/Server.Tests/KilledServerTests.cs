/*
 * Checks that a killed server keeps the purchases it has answered. Sixteen shoppers send calls
 * concurrently, each one call at a time, and a shared counter starts the kill at the thousandth
 * answer. Every shopper tracks the state after its last answered call and the state its open call
 * would produce. After the restart, the stored state must equal one of these two.
 */
using Korvu.Records.Content;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class KilledServerTests
{
    /// <summary>
    /// Exclusive upper bound of the card filter below, so sets 1 to 87 pass.
    /// </summary>
    const int FirstDisciplineSetId = 88;

    // The players craft these cards, which cost 40 Essence each.
    readonly List<int> craftedCardIds = GameTables.Shipped.CardRules
        .Where(card => card is
        { cardRarityID: 0, baseDisciplineCard: false, cardSetID: > 0 and < FirstDisciplineSetId })
        .Select(card => card.currentId).ToList();

    [Fact]
    public async Task A_killed_server_loses_at_most_the_unanswered_calls()
    {
        using var server = await ServerProgram.StartAsync("--DeveloperFunctions", "true");
        var answerCount = 0;
        // Shoppers answer concurrently, hence the interlocked count. Comparing with exactly 1000
        // starts the kill once, and its task is not awaited, so calls go on while the server dies.
        void OnAnswer()
        {
            if (Interlocked.Increment(ref answerCount) == 1000)
                _ = server.KillAsync();
        }
        // The setup calls in CreateAsync bypass CallAndTrackAsync, so they do not count as
        // answers.
        var players =
            await Task.WhenAll(Enumerable.Range(0, 16).Select(_ => Shopper.CreateAsync(server.Address, OnAnswer)));

        await Task.WhenAll(players.Select(player => player.ShopAsync(craftedCardIds)));
        await server.KillAsync();
        // If the server had not been killed after 1000 answers, the players would have received many more.
        Assert.InRange(answerCount, 1000, 1100);

        // The same server object starts again, so the reads below see what survived the kill.
        await server.StartProcessAsync();
        foreach (var player in players)
        {
            var stored = await player.ReadPossessionsAsync(server.Address);
            Assert.True(stored == player.ConfirmedPossessions || stored == player.PendingPossessions,
                $"Found {stored}, after {player.ConfirmedPossessions} and perhaps {player.PendingPossessions}.");
        }
    }

    /// <summary>
    /// Value equality compares all four numbers together. A half-stored purchase, such as 100
    /// Zozove gone without a new pack, therefore matches neither expected state.
    /// </summary>
    sealed record Possessions(int Zozove, int Essence, int PackCount, int CardCount);

    sealed class Shopper(BackendConnection connection, Action onAnswer)
    {
        public Possessions ConfirmedPossessions { get; private set; } = null!;

        /// <summary>
        /// Equals ConfirmedPossessions except while a call is open. If that call fails, it keeps
        /// the state the call would have led to.
        /// </summary>
        public Possessions PendingPossessions { get; private set; } = null!;

        public static async Task<Shopper> CreateAsync(string address, Action onAnswer)
        {
            var connection = new BackendConnection(address);
            await connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
            await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, 1_000_000));
            await connection.CallAsync(new GrantCurrency(VirtualCurrencies.Essence, 1_000_000));
            var shopper = new Shopper(connection, onAnswer);
            // The starting state is read rather than assumed, so anything a new account already
            // owns is included.
            shopper.ConfirmedPossessions = shopper.PendingPossessions = await shopper.ReadPossessionsAsync(address);
            return shopper;
        }

        /// <summary>
        /// Buys a pack, opens it and crafts a card in each round. Sixteen players with three calls
        /// a round need at least 21 card IDs to reach 1000 answers (16 × 3 × 21 = 1008).
        /// </summary>
        public async Task ShopAsync(List<int> cardIds)
        {
            try
            {
                foreach (var cardId in cardIds)
                {
                    var owned = ConfirmedPossessions;
                    await CallAndTrackAsync(
                        owned with { Zozove = owned.Zozove - 100, PackCount = owned.PackCount + 1 },
                        async () =>
                        {
                            await connection.CallAsync(
                                new PurchaseItem("Shop", "sc_korvu_cardpack1", VirtualCurrencies.Zozove, Price: 100));
                            return true;
                        });
                    // Read again after each call, because the next expected state builds on the
                    // last confirmed one.
                    owned = ConfirmedPossessions;
                    await CallAndTrackAsync(
                        owned with { PackCount = owned.PackCount - 1, CardCount = owned.CardCount + 5 },
                        () => TryCallFunctionAsync("OpenCardPack",
                            new OpenPackRequest { packItemID = "sc_korvu_cardpack", amount = 1 }));
                    owned = ConfirmedPossessions;
                    var card = new CardIDData { cardId = cardId };
                    await CallAndTrackAsync(
                        owned with { Essence = owned.Essence - 40, CardCount = owned.CardCount + 1 },
                        () => TryCallFunctionAsync("CraftCards", new CardCraftingData([card], _cardAmounts: [1])));
                }
            }
            catch (CallFailedException)
            {
                // The server was killed, as intended.
            }
        }

        /// <summary>
        /// Uses a new connection with the old session, since the shopper's own connection may have
        /// broken with the kill.
        /// </summary>
        public async Task<Possessions> ReadPossessionsAsync(string address)
        {
            using var newConnection = new BackendConnection(address) { Session = connection.Session };
            var inventory = await newConnection.CallAsync(new GetInventory());
            var records = await newConnection.CallAsync(new GetPlayerData([UserDataKeys.CardInventoryData]));
            var cards = records.Values
                .SelectMany(json => RecordJson.Read<AllPlayfabCardInventoryData>(json).allInventoryCards);
            // RemainingUses is the number of unopened packs. It is null for other items.
            var packCount = inventory.Items.Sum(item => item.RemainingUses ?? 0);
            return new Possessions(
                inventory.Currencies[VirtualCurrencies.Zozove], inventory.Currencies[VirtualCurrencies.Essence],
                packCount, cards.Sum(stack => stack.countStandard + stack.countGold));
        }

        /// <summary>
        /// The pending state must be set before the call. If the call throws, the remaining lines
        /// are skipped, so the pending state stays and no answer is counted. A refusal restores the
        /// confirmed state but still counts as an answer.
        /// </summary>
        async Task CallAndTrackAsync(Possessions possessionsAfterSuccess, Func<Task<bool>> call)
        {
            PendingPossessions = possessionsAfterSuccess;
            // The server refuses to craft a card if the player already has as many copies as allowed.
            if (await call())
                ConfirmedPossessions = possessionsAfterSuccess;
            PendingPossessions = ConfirmedPossessions;
            onAnswer();
        }

        async Task<bool> TryCallFunctionAsync(string functionName, object parameter) =>
            RecordJson.Read<ResultsData>(await connection.CallFunctionAsync(functionName, parameter)).results
            == ResultsType.Success;
    }
}
