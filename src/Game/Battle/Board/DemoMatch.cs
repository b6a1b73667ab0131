/*
 * Starts an offline match and can fill it with chosen cards. Start registers the battle scene and
 * launches StartMatchAsync, which sets up the services and creates the match. When the match
 * starts, LoadMatch loads the scene, and once the gameplay is initialised, PrepareCards picks a
 * starting hand and adds fighters, hand cards and mana. The match exists in two copies, the
 * referee's and the local one, and cards that are added by hand have to go into both.
 */
using Korvu.FX;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Gameplay;

/// <summary>A complete match against the computer, without a server and other screens, for tools and tests.</summary>
static class DemoMatch
{
    const string SceneName = "Scn_Battle";

    // The fighters of both players together have all keywords, and the hand has cards of each type.
    static readonly int[] playerFighterIds = [3, 128, 40, 7, 37, 57, 201],
        opponentFighterIds = [16, 4, 413, 50, 91, 35, 61], playerHandIds = [435, 72, 170, 561, 173];

    static int[] RequestedCardIds => Exhibits.RequestedIds;

    /// <summary>
    /// Takes from 0 to 7 fighters per player, as the id lists have seven entries each and a longer
    /// slice would throw.
    /// </summary>
    public static void Start(World world, int fightersPerPlayer = 0)
    {
        const int fightersIfCardsRequested = 2;
        world.Register(SceneName, _ => BattleScene.CreateObjects());
        // Zero counts as "not specified": if cards are requested, each side then gets two
        // fighters, so that the cards have somebody to act on. Any other number is kept.
        StartMatchAsync(world, fightersPerPlayer == 0 && RequestedCardIds.Length > 0
            ? fightersIfCardsRequested : fightersPerPlayer).Forget();
    }

    static async Task StartMatchAsync(World world, int fightersPerPlayer)
    {
        // Without network settings, the match is played offline.
        NetworkingService.settings = null;
        var settings = new GameSettings
        {
            ServicePrefabs =
            [ServicePrefab.Create<NetworkingService>(), ServicePrefab.Create<FXService>(), TextAlertService.Prefab]
        };
        await new ServiceProvider(
            [typeof(DemoAccount), typeof(AbilityService), typeof(NetworkingService), typeof(FXService),
                typeof(TextAlertService)],
            _includeTestServices: false, _injectStaticDependencies: false, settings).InitServicesAsync();
        // These static fields are set by hand because the provider was told not to inject static
        // dependencies. It has to happen after the await, when the services have been initialised.
        GameplayService.networkingService = Service.Get<NetworkingService>();
        GameplayService.matchmakingService = new SceneObject("Matchmaking").Add<MatchmakingService>();
        // The object is created before LoadMatch changes the scene, and has to outlive that
        // change.
        GameplayService.matchmakingService.Object.KeepAcrossScenes();
        GameplayService.matchmakingService.InitEssentials();
        BattleScene.Gameplay.Template.Instantiate().KeepAcrossScenes();
        SimulatedPlayer.SignIn();
        GameplayService.matchmakingService.CreateFTUEMatch().OnMatchStart += () =>
            GlobalCoroutine.StartGlobalCoroutine(LoadMatch(world, fightersPerPlayer));
    }

    static IEnumerator LoadMatch(World world, int fightersPerPlayer)
    {
        var gameplay = GameplayService.Instance!;
        gameplay.StartGame();
        world.Find<UIPanelService>()?.Show(CardGame_UIPanelIds.Gameplay);
        var load = world.LoadScene(SceneName);
        while (!load.IsDone)
            yield return null;
        // Subscribed before InitialiseGameplay is called, so that the event cannot be missed if it
        // is raised during the call.
        gameplay.GameplayInitalised += () => GlobalCoroutine.StartGlobalCoroutine(PrepareCards(fightersPerPlayer));
        gameplay.InitialiseGameplay();
    }

    /// <summary>
    /// Without requested cards and fighters, the match stays as it is after the starting hand.
    /// Otherwise this waits for the local player's turn, so if the opponent begins, the cards
    /// appear only after his first turn.
    /// </summary>
    static IEnumerator PrepareCards(int fightersPerPlayer)
    {
        yield return ChooseRandomStartingHand();
        var (state, localPlayer) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!);
        if (fightersPerPlayer == 0 && RequestedCardIds.Length == 0)
            yield break;
        while (!state.gameStarted || !localPlayer.isActivePlayer)
            yield return null;
        var refereeState = MasterServerManager.Instance!.gameState;
        AddCardsAndMana(refereeState, localPlayer.photonID, fightersPerPlayer);
        AddCardsAndMana(state, localPlayer.photonID, fightersPerPlayer);
    }

    /// <summary>
    /// Waits until one player is active, because the hand depends on who begins: three cards for
    /// the one who does, or four and the mana coin for the other.
    /// </summary>
    public static IEnumerator ChooseRandomStartingHand()
    {
        var state = GameplayService.gameState;
        while (state.currentPlayer is null || !state.players.Any(player => player.Value.isActivePlayer))
            yield return null;
        var (localPlayer, matchUI) = (state.currentPlayer!, GameplayService.gameplayUIManager!);
        // Writes out the copies one by one: an entry with amount 2 gives its id twice, so the
        // shuffle treats them as separate cards.
        var deckCards = GameplayService.PlayerData.CurrentPlayerDeck!.cards.SelectMany(entry =>
            Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(deckCards);
        CardID[] startingHand = localPlayer.isActivePlayer ? deckCards[..3]
            : [.. deckCards[..4], new CardID(MasterServerManager.Settings.ManaCoinCardID, _isGold: false)];
        matchUI.startingHandPool.AddRange(startingHand);
        // The same cards go to the match UI and, as a message, to the master client, so both sides
        // know the same hand.
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection,
            ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = localPlayer.photonID, cardIds = startingHand }
                .SeralizeData());
        matchUI.playerPlinthTarget.OnGameStart();
        matchUI.opponentPlinthTarget.OnGameStart();
    }

    /// <summary>
    /// Is called once for each copy of the match and must create the cards in the same order both
    /// times, since the ids are counted up from 100,000 on each call. With two fighters, the
    /// player's get 100,000 and 100,001, the opponent's the next two, and the hand starts at
    /// 100,004.
    /// </summary>
    static void AddCardsAndMana(GameState state, int localPlayerId, int fightersPerPlayer)
    {
        // Each card must have the same instance id in all copies of the match.
        var (localPlayer, opponent, nextInstanceId) =
            (state.GetPlayer(localPlayerId)!, state.GetOppositePlayer(localPlayerId)!, 100_000);
        localPlayer.mana.baseValue = 10;
        foreach (var id in playerFighterIds[..fightersPerPlayer])
            localPlayer.board.AddCardCreatedByEffect(CreateCard(localPlayer, id));
        foreach (var id in opponentFighterIds[..fightersPerPlayer])
            opponent.board.AddCardCreatedByEffect(CreateCard(opponent, id));
        foreach (var id in RequestedCardIds.Length > 0 ? RequestedCardIds : playerHandIds)
            localPlayer.hand.AddCard(CreateCard(localPlayer, id));

        RuntimeCard CreateCard(PlayerInfo player, int id) =>
            DemoMatch.CreateCard(state, player, id, nextInstanceId++);
    }

    /// <summary>
    /// Registers the card's triggers and destroy conditions with the effect solver of the same
    /// state that will hold the card. The caller chooses an instance id that is free in that state,
    /// and uses the same one for the card's twin in the other copy.
    /// </summary>
    internal static RuntimeCard CreateCard(GameState state, PlayerInfo player, int id, int instanceId)
    {
        var card = player.CreateRuntimeCard(new CardID(id, _isGold: false))!;
        card.instanceId = instanceId;
        state.effectSolver!.SetTriggers(card);
        state.effectSolver.SetDestroyConditions(card);
        return card;
    }

    // The game does not create test services by itself. DemoMatch lists this service explicitly.
    [TestService]
    sealed class DemoAccount : IPlayerDataForMatch, IServiceStandard
    {
        public string DisplayName => "Nala#1";

        public Deck? CurrentPlayerDeck { get; } = CreateDeck(masterIndex: 2);

        public Deck? aiDeck { get; } = CreateDeck(masterIndex: 1);

        public void InitEssentials() { }

        public void InitFinal() { }

        /// <summary>
        /// The index picks a row from the master table and from the looks table, so it must be
        /// valid in both.
        /// </summary>
        static Deck CreateDeck(int masterIndex)
        {
            var masterData = GameTables.Shipped.Masters.allLocalMasterData[masterIndex];
            // Any Korvu will do: a match against the computer does not check whether a Korvu's traits allow the cards.
            var korvuId = GameTables.Shipped.KorvuLooks.korvuLocalData[masterIndex].id;
            return new Deck(korvuId, masterData.deckCardIds.Select(id => new CardID(id, _isGold: false)))
            { kavomariPower = masterData.korvuPowerId };
        }
    }
}
