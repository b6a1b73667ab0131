using Korvu.Engine.Canvases;
using Korvu.Engine.Text;
using Korvu.FX;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Collection;
using Korvu.Game.Showroom;
using Korvu.Game.UI;
using Korvu.Realtime;
using Korvu.Records.Content;
using Quorvell.GameFramework;

namespace Korvu.Gameplay;

/// <summary>A whole match against a master, without the screens around it: `./run show battle`.</summary>
static class BattleExhibit
{
    const string Scene = "Scn_Battle";

    [Exhibit("battle")]
    static void Battle(Game.Showroom.Room room)
    {
        room.Camera.Object.Destroy();
        new SceneObject("Settings").Add<SettingsManager>();
        room.World.Register(Scene, _ => BattleScene.Fill());
        StartMatch(room.World).Forget();
    }

    static async Task StartMatch(World world)
    {
        var settings = new GameSettings
        {
            ServicePrefabs =
            [
                ServicePrefab.Of<CardService>(), ServicePrefab.Of<NetworkingService>(), ServicePrefab.Of<MatchmakingService>(), BattleScene.Gameplay,
                ServicePrefab.Of<FXService>(), GamePanels.Prefab,
            ],
        };
        await new ServiceProvider([typeof(Pupil), typeof(CardService), typeof(AbilityService), typeof(NetworkingService), typeof(MatchmakingService),
            typeof(GameplayService), typeof(FXService), typeof(UIPanelService)], false, false, settings).InitServicesAsync();
        ContentPlayer.SignIn();
        Service.Get<MatchmakingService>().CreateFTUEMatch().OnMatchStart += () => GlobalCoroutine.StartGlobalCoroutine(LoadMatch(world));
    }

    static IEnumerator LoadMatch(World world)
    {
        var gameplay = GameplayService.Instance!;
        gameplay.StartGame();
        var load = world.Load(Scene);
        while (!load.IsDone)
            yield return null;
        gameplay.GameplayInitalised += () => GlobalCoroutine.StartGlobalCoroutine(ChooseHand());
        gameplay.InitialiseGameplay();
    }

    internal static IEnumerator ChooseHand()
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
        ShowNumbers(screen);
    }

    /// <summary>Stands in for the HUD.</summary>
    static void ShowNumbers(GameplayUIManager screen)
    {
        var canvas = new SceneObject("Numbers").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        var (own, enemy, end) = (Label(new(0, 0), new(30, 30)), Label(new(1, 1), new(-30, -30)), Label(new(1, 0.5f), new(-30, -40)));
        end.Text = "End turn";
        end.RaycastTarget = true;
        end.Object.Add<Button>(button => button.OnClick += () => GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn())));
        canvas.Object.Add<Ticker>(ticker => ticker.Tick = () =>
        {
            var state = GameplayService.gameState;
            if (!state.gameStarted)
                return;
            (own.Text, enemy.Text) = (Describe(state.currentPlayer!), Describe(state.currentOpponent!));
            end.Object.SetActive(state.currentPlayer!.isActivePlayer);
        });

        TextMesh Label(Vector2 corner, Vector2 place) => new SceneObject("Label", canvas.Object).Add<TextMesh>(label =>
        {
            (label.Size, label.Material, label.Font, label.RaycastTarget) = (48, TextMaterial.Stroked, Font.ExtraBold, false);
            label.RectTransform.At(corner, place, new(300, 130), corner);
        });

        static string Describe(PlayerInfo player) =>
            $"{player.namedStats[PlayerStatsEnum.Life].effectiveValue} life\n{player.namedStats[PlayerStatsEnum.Mana].effectiveValue} bark";

        static IEnumerator EndTurn()
        {
            GameplayService.Instance!.gameplayController!.StopTurn(GameplayService.gameState.currentPlayer);
            yield break;
        }
    }

    sealed class Ticker : Component
    {
        public Action Tick { get; set; } = () => { };

        protected override void Update() => Tick();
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
