using Korvu.FX;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Gameplay;

/// <summary>
/// A complete match against a master without an account and without the other screens, for tools and tests.
/// </summary>
static class PracticeMatch
{
    const string Scene = "Scn_Battle";

    // The fighters have all keywords, and the hand has cards of each type. No card removes random cards from the hand.
    static readonly int[] ownFighters = [3, 128, 40, 7, 37, 57, 201], enemyFighters = [16, 4, 413, 50, 91, 35, 61],
        ownHand = [435, 72, 170, 561, 173];

    /// <summary>The number of fighters on each side if cards are requested on the command line.</summary>
    const int FightersForTest = 2;

    /// <summary>
    /// The cards from the command line. They are in the player's hand in the first turn, with enough Bark power to play
    /// them.
    /// </summary>
    static int[] RequestedCards => Exhibits.Ids;

    public static void Start(World world, int fighterCount = 0)
    {
        world.Register(Scene, _ => BattleScene.CreateObjects());
        StartMatch(world, fighterCount == 0 && RequestedCards.Length > 0 ? FightersForTest : fighterCount).Forget();
    }

    static async Task StartMatch(World world, int fighterCount)
    {
        // Always plays without a server, even if the game was connected to one before.
        NetworkingService.settings = null;
        // All other services are already running.
        var settings = new GameSettings
        {
            ServicePrefabs =
            [ServicePrefab.Create<NetworkingService>(), ServicePrefab.Create<FXService>(), TextAlertService.Prefab]
        };
        await new ServiceProvider(
            [typeof(PracticeAccount), typeof(AbilityService), typeof(NetworkingService), typeof(FXService),
                typeof(TextAlertService)], false, false, settings).InitServicesAsync();
        // These services would otherwise wait for a server.
        GameplayService.networkingService = Service.Get<NetworkingService>();
        GameplayService.matchmakingService = new SceneObject("Matchmaking").Add<MatchmakingService>();
        GameplayService.matchmakingService.Object.KeepAcrossScenes();
        GameplayService.matchmakingService.InitEssentials();
        BattleScene.Gameplay.Template.Instantiate().KeepAcrossScenes();
        SimulatedPlayer.SignIn();
        GameplayService.matchmakingService.CreateFTUEMatch().OnMatchStart += () =>
            GlobalCoroutine.StartGlobalCoroutine(LoadMatch(world, fighterCount));
    }

    static IEnumerator LoadMatch(World world, int fighterCount)
    {
        var gameplay = GameplayService.Instance!;
        gameplay.StartGame();
        // The HUD has to be shown explicitly, because the screens that normally do this are missing.
        world.Find<UIPanelService>()?.Show(CardGame_UIPanelIds.Gameplay);
        var load = world.Load(Scene);
        while (!load.IsDone)
            yield return null;
        gameplay.GameplayInitalised += () => GlobalCoroutine.StartGlobalCoroutine(PrepareTable(fighterCount));
        gameplay.InitialiseGameplay();
    }

    static IEnumerator PrepareTable(int fighterCount)
    {
        yield return ChooseHand();
        var (state, own) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!);
        if (fighterCount == 0 && RequestedCards.Length == 0)
            yield break;
        while (!state.gameStarted || !own.isActivePlayer)
            yield return null;
        var referee = MasterServerManager.Instance!.gameState;
        AddFighters(referee, own.photonID, fighterCount);
        AddFighters(state, own.photonID, fighterCount);
    }

    /// <summary>Accepts the offered cards and starts the match.</summary>
    public static IEnumerator ChooseHand()
    {
        var state = GameplayService.gameState;
        while (state.currentPlayer is null || !state.players.Any(player => player.Value.isActivePlayer))
            yield return null;
        var (own, screen) = (state.currentPlayer!, GameplayService.gameplayUIManager!);
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] chosen = own.isActivePlayer ? cards[..3]
            : [.. cards[..4], new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        screen.startingHandPool.AddRange(chosen);
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = own.photonID, cardIds = chosen }.SeralizeData());
        screen.playerPlinthTarget.OnGameStart();
        screen.opponentPlinthTarget.OnGameStart();
    }

    /// <summary>Adds fighters to one copy of the match. The instance ids must be the same in both copies.</summary>
    static void AddFighters(GameState state, int ownId, int fighterCount)
    {
        var (own, enemy, instanceId) = (state.GetPlayer(ownId)!, state.GetOppositePlayer(ownId)!, 100_000);
        own.mana.baseValue = 10;
        foreach (var id in ownFighters[..fighterCount])
            own.board.AddCardCreatedByEffect(CreateCard(own, id));
        foreach (var id in enemyFighters[..fighterCount])
            enemy.board.AddCardCreatedByEffect(CreateCard(enemy, id));
        foreach (var id in RequestedCards.Length > 0 ? RequestedCards : ownHand)
            own.hand.AddCard(CreateCard(own, id));

        RuntimeCard CreateCard(PlayerInfo player, int id) => PracticeMatch.CreateCard(state, player, id, instanceId++);
    }

    internal static RuntimeCard CreateCard(GameState state, PlayerInfo player, int id, int instanceId)
    {
        var card = player.CreateRuntimeCard(new CardID(id, false))!;
        card.instanceId = instanceId;
        state.effectSolver!.SetTriggers(card);
        state.effectSolver.SetDestroyConditions(card);
        return card;
    }

    /// <summary>A player with the deck of a master.</summary>
    [TestService]
    sealed class PracticeAccount : IMatchAccount, IServiceStandard
    {
        public string DisplayName => "Nala#1";

        public Deck? CurrentPlayerDeck { get; } = CreateDeck(2);

        public Deck? aiDeck { get; } = CreateDeck(1);

        public void InitEssentials() { }

        public void InitFinal() { }

        static Deck CreateDeck(int master)
        {
            var masterData = GameTables.Shipped.Masters.allLocalMasterData[master];
            return new Deck(GameTables.Shipped.KorvuLooks.korvuLocalData[master].id,
                masterData.deckCardIds.Select(id => new CardID(id, false)))
            { kavomariPower = masterData.korvuPowerId };
        }
    }
}
