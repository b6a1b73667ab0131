using Korvu.FX;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.UI.Alerts;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Korvu.Gameplay;

/// <summary>A match against a master with all that is seen of it, but without an account and the screens around it.</summary>
static class PracticeMatch
{
    const string Scene = "Scn_Battle";

    // Fighters with every keyword between them, and cards of each kind. None takes a card out of the hand by chance.
    static readonly int[] ownFighters = [3, 128, 40, 7, 37, 57, 201], enemyFighters = [16, 4, 413, 50, 91, 35, 61], ownHand = [435, 72, 170, 561, 173];

    /// <summary>Whoever tries a card needs fighters on both sides to try it on.</summary>
    const int Company = 2;

    /// <summary>Somebody wants to try these. He has them in his first turn, and ten Barks to play them.</summary>
    static int[] Wanted => Exhibits.Ids;

    /// <param name="row">How many fighters stand on each side as soon as it is the local player's turn.</param>
    public static void Start(World world, int row = 0)
    {
        world.Register(Scene, _ => BattleScene.Fill());
        StartMatch(world, row == 0 && Wanted.Length > 0 ? Company : row).Forget();
    }

    static async Task StartMatch(World world, int row)
    {
        // It plays at home, whatever server the game knew before.
        NetworkingService.settings = null;
        // The showroom has all others already.
        var settings = new GameSettings { ServicePrefabs = [ServicePrefab.Of<NetworkingService>(), ServicePrefab.Of<FXService>(), TextAlertService.Prefab] };
        await new ServiceProvider([typeof(Pupil), typeof(AbilityService), typeof(NetworkingService), typeof(FXService), typeof(TextAlertService)], false, false, settings).InitServicesAsync();
        // These two would wait for a server.
        GameplayService.networkingService = Service.Get<NetworkingService>();
        GameplayService.matchmakingService = new SceneObject("Matchmaking").Add<MatchmakingService>();
        GameplayService.matchmakingService.Object.KeepAcrossScenes();
        GameplayService.matchmakingService.InitEssentials();
        BattleScene.Gameplay.Template.Instantiate().KeepAcrossScenes();
        ContentPlayer.SignIn();
        GameplayService.matchmakingService.CreateFTUEMatch().OnMatchStart += () => GlobalCoroutine.StartGlobalCoroutine(LoadMatch(world, row));
    }

    static IEnumerator LoadMatch(World world, int row)
    {
        var gameplay = GameplayService.Instance!;
        gameplay.StartGame();
        // A practice without the front end shows the bare table.
        world.Find<UIPanelService>()?.Show(CardGame_UIPanelIds.Gameplay);
        var load = world.Load(Scene);
        while (!load.IsDone)
            yield return null;
        gameplay.GameplayInitalised += () => GlobalCoroutine.StartGlobalCoroutine(Deal(row));
        gameplay.InitialiseGameplay();
    }

    static IEnumerator Deal(int row)
    {
        yield return ChooseHand();
        var (state, own) = (GameplayService.gameState, GameplayService.gameState.currentPlayer!);
        if (row == 0 && Wanted.Length == 0)
            yield break;
        while (!state.gameStarted || !own.isActivePlayer)
            yield return null;
        var referee = MasterServerManager.Instance!.gameState;
        Crowd(referee, own.photonID, row);
        Crowd(state, own.photonID, row);
    }

    /// <summary>Takes the first cards as they come, and begins.</summary>
    public static IEnumerator ChooseHand()
    {
        var state = GameplayService.gameState;
        while (state.currentPlayer is null || !state.players.Any(player => player.Value.isActivePlayer))
            yield return null;
        var (own, screen) = (state.currentPlayer!, GameplayService.gameplayUIManager!);
        var cards = GameplayService.Account.CurrentPlayerDeck!.cards.SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount)).ToArray();
        Random.Shared.Shuffle(cards);
        CardID[] chosen = own.isActivePlayer ? cards[..3] : [.. cards[..4], new CardID(MasterServerManager.Settings.ManaCoinCardID, false)];
        screen.startingHandPool.AddRange(chosen);
        GameNetworkClient.Instance!.RaiseNetworkEvent(null, NetworkProtocol.StartingHandSelection, ReceiverGroup.MasterClient,
            new StartingHandSelectionMessage { playerNetId = own.photonID, cardIds = chosen }.SeralizeData());
        screen.playerPlinthTarget.OnGameStart();
        screen.opponentPlinthTarget.OnGameStart();
    }

    /// <summary>Fills the table in one copy of the match. The numbers keep both copies alike.</summary>
    static void Crowd(GameState copy, int ownId, int row)
    {
        var (own, enemy, number) = (copy.GetPlayer(ownId)!, copy.GetOppositePlayer(ownId)!, 100_000);
        own.mana.baseValue = 10;
        foreach (var id in ownFighters[..row])
            own.board.AddCardCreatedByEffect(Make(own, id));
        foreach (var id in enemyFighters[..row])
            enemy.board.AddCardCreatedByEffect(Make(enemy, id));
        foreach (var id in Wanted.Length > 0 ? Wanted : ownHand)
            own.hand.AddCard(Make(own, id));

        RuntimeCard Make(PlayerInfo player, int id) => PracticeMatch.Make(copy, player, id, number++);
    }

    internal static RuntimeCard Make(GameState copy, PlayerInfo player, int id, int number)
    {
        var card = player.CreateRuntimeCard(new CardID(id, false))!;
        card.instanceId = number;
        copy.effectSolver!.SetTriggers(card);
        copy.effectSolver.SetDestroyConditions(card);
        return card;
    }

    /// <summary>Somebody with a master's deck.</summary>
    [TestService]
    sealed class Pupil : IMatchAccount, IServiceStandard
    {
        public string DisplayName => "Nala#1";

        public Deck? CurrentPlayerDeck { get; } = DeckOf(2);

        public Deck? aiDeck { get; } = DeckOf(1);

        public void InitEssentials() { }

        public void InitFinal() { }

        static Deck DeckOf(int master)
        {
            var row = GameTables.Shipped.Masters.allLocalMasterData[master];
            return new Deck(GameTables.Shipped.KorvuLooks.korvuLocalData[master].id, row.deckCardIds.Select(id => new CardID(id, false))) { kavomariPower = row.korvuPowerId };
        }
    }
}
