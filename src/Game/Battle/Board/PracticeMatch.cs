using Korvu.FX;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Gameplay;

/// <summary>
/// A complete match against the computer, without a server and without the other screens, for tools and tests.
/// </summary>
static class PracticeMatch
{
    const string SceneName = "Scn_Battle";

    // Together, the fighters have all keywords. The hand has cards of each type.
    static readonly int[] playerFighterIds = [3, 128, 40, 7, 37, 57, 201],
        opponentFighterIds = [16, 4, 413, 50, 91, 35, 61], playerHandIds = [435, 72, 170, 561, 173];

    /// <summary>The number of fighters on each side if cards are requested on the command line.</summary>
    const int DefaultFighterCount = 2;

    /// <summary>The cards from the command line. The player has them in the hand in the first turn.</summary>
    static int[] RequestedCardIds => Exhibits.Ids;

    public static void Start(World world, int fighterCount = 0)
    {
        world.Register(SceneName, _ => BattleScene.CreateObjects());
        StartMatch(world, fighterCount == 0 && RequestedCardIds.Length > 0 ? DefaultFighterCount : fighterCount)
            .Forget();
    }

    static async Task StartMatch(World world, int fighterCount)
    {
        // The match needs no server, even if the game was connected to one before.
        NetworkingService.settings = null;
        // Starts the services that only a match needs.
        var settings = new GameSettings
        {
            ServicePrefabs =
            [ServicePrefab.Create<NetworkingService>(), ServicePrefab.Create<FXService>(), TextAlertService.Prefab]
        };
        await new ServiceProvider(
            [typeof(PracticeAccount), typeof(AbilityService), typeof(NetworkingService), typeof(FXService),
                typeof(TextAlertService)], false, false, settings).InitServicesAsync();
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
        // In a normal match, an earlier screen shows the HUD.
        world.Find<UIPanelService>()?.Show(CardGame_UIPanelIds.Gameplay);
        var load = world.LoadScene(SceneName);
        while (!load.IsDone)
            yield return null;
        gameplay.GameplayInitalised += () => GlobalCoroutine.StartGlobalCoroutine(PrepareTable(fighterCount));
        gameplay.InitialiseGameplay();
    }

    static IEnumerator PrepareTable(int fighterCount)
    {
        yield return ChooseHand();
        var (state, localPlayer) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!);
        if (fighterCount == 0 && RequestedCardIds.Length == 0)
            yield break;
        while (!state.gameStarted || !localPlayer.isActivePlayer)
            yield return null;
        var refereeState = MasterServerManager.Instance!.gameState;
        AddCards(refereeState, localPlayer.photonID, fighterCount);
        AddCards(state, localPlayer.photonID, fighterCount);
    }

    /// <summary>Chooses a random starting hand for the player. This starts the match.</summary>
    public static IEnumerator ChooseHand()
    {
        var state = GameplayService.gameState;
        while (state.currentPlayer is null || !state.players.Any(player => player.Value.isActivePlayer))
            yield return null;
        var (localPlayer, screen) = (state.currentPlayer!, GameplayService.gameplayUIManager!);
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] startingHand = localPlayer.isActivePlayer ? cards[..3]
            : [.. cards[..4], new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        screen.startingHandPool.AddRange(startingHand);
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = localPlayer.photonID, cardIds = startingHand }
                .SeralizeData());
        screen.playerPlinthTarget.OnGameStart();
        screen.opponentPlinthTarget.OnGameStart();
    }

    /// <summary>
    /// Adds the fighters, the player's hand and 10 Mana to one copy of the match. Each card has the same instance id
    /// in all copies.
    /// </summary>
    static void AddCards(GameState state, int localPlayerId, int fighterCount)
    {
        var (localPlayer, opponent, nextInstanceId) =
            (state.GetPlayer(localPlayerId)!, state.GetOppositePlayer(localPlayerId)!, 100_000);
        localPlayer.mana.baseValue = 10;
        foreach (var id in playerFighterIds[..fighterCount])
            localPlayer.board.AddCardCreatedByEffect(CreateCard(localPlayer, id));
        foreach (var id in opponentFighterIds[..fighterCount])
            opponent.board.AddCardCreatedByEffect(CreateCard(opponent, id));
        foreach (var id in RequestedCardIds.Length > 0 ? RequestedCardIds : playerHandIds)
            localPlayer.hand.AddCard(CreateCard(localPlayer, id));

        RuntimeCard CreateCard(PlayerInfo player, int id) =>
            PracticeMatch.CreateCard(state, player, id, nextInstanceId++);
    }

    internal static RuntimeCard CreateCard(GameState state, PlayerInfo player, int id, int instanceId)
    {
        var card = player.CreateRuntimeCard(new CardID(id, false))!;
        card.instanceId = instanceId;
        state.effectSolver!.SetTriggers(card);
        state.effectSolver.SetDestroyConditions(card);
        return card;
    }

    /// <summary>An account for the match. Both decks are those of masters (computer opponents).</summary>
    [TestService]
    sealed class PracticeAccount : IMatchAccount, IServiceStandard
    {
        public string DisplayName => "Nala#1";

        public Deck? CurrentPlayerDeck { get; } = CreateDeck(2);

        public Deck? aiDeck { get; } = CreateDeck(1);

        public void InitEssentials() { }

        public void InitFinal() { }

        static Deck CreateDeck(int masterIndex)
        {
            var masterData = GameTables.Shipped.Masters.allLocalMasterData[masterIndex];
            return new Deck(GameTables.Shipped.KorvuLooks.korvuLocalData[masterIndex].id,
                masterData.deckCardIds.Select(id => new CardID(id, false)))
            { kavomariPower = masterData.korvuPowerId };
        }
    }
}
