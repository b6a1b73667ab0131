using Korvu.Engine.Canvases;
using Korvu.Engine.Text;
using Korvu.Game.Showroom;

namespace Korvu.Gameplay;

/// <summary>A whole match against a master, without the screens around it: `./run show battle`.</summary>
static class BattleExhibit
{
    [Exhibit("battle")]
    static void Battle(Game.Showroom.Room room) => Open(room, full: false);

    /// <summary>The same with full boards from the beginning.</summary>
    [Exhibit("battle-full")]
    static void FullBattle(Game.Showroom.Room room) => Open(room, full: true);

    static void Open(Game.Showroom.Room room, bool full)
    {
        room.Camera.Object.Destroy();
        PracticeMatch.Start(room.World, full);
    }

    /// <summary>Stands in for the HUD.</summary>
    public static void ShowNumbers(GameplayUIManager screen)
    {
        var canvas = new SceneObject("Numbers").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        var (own, enemy, end) = (Label(new(0, 0), new(30, 30)), Label(new(1, 1), new(-30, -30)), Label(new(1, 0.5f), new(-30, -40)));
        end.Text = "End turn";
        var power = Label(new(0, 0), new(230, 390));
        end.RaycastTarget = true;
        end.Object.Add<Button>(button => button.OnClick += () => GameplayService.ActionQueue.EndTurnQueueAction(new ActionQueueItem(EndTurn())));
        var shown = (-1, -1, -1, -1);
        canvas.Object.Add<Ticker>(ticker => ticker.Tick = () =>
        {
            var state = GameplayService.gameState;
            if (!state.gameStarted)
                return;
            end.Object.SetActive(state.currentPlayer!.isActivePlayer);
            var (ours, theirs) = (Numbers(state.currentPlayer), Numbers(state.currentOpponent!));
            if (shown == (ours.Life, ours.Mana, theirs.Life, theirs.Mana))
                return;
            shown = (ours.Life, ours.Mana, theirs.Life, theirs.Mana);
            (own.Text, enemy.Text) = ($"{ours.Life} life\n{ours.Mana} bark", $"{theirs.Life} life\n{theirs.Mana} bark");
            power.Text = state.currentPlayer!.korvPower is { } known ? $"Power ({known.korvuPowerCost})" : "";
        });

        TextMesh Label(Vector2 corner, Vector2 place) => new SceneObject("Label", canvas.Object).Add<TextMesh>(label =>
        {
            (label.Size, label.Material, label.Font, label.RaycastTarget) = (48, TextMaterial.Stroked, Font.ExtraBold, false);
            label.RectTransform.At(corner, place, new(300, 130), corner);
        });

        static (int Life, int Mana) Numbers(PlayerInfo player) =>
            (player.namedStats[PlayerStatsEnum.Life].effectiveValue, player.namedStats[PlayerStatsEnum.Mana].effectiveValue);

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
}
