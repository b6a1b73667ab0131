using Korvu.Engine.Canvases;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>What has happened in the match, the newest first.</summary>
public sealed class UI_TurnHistoryManager : Component
{
    readonly List<Entry> entries = [];
    CellLayout list = null!;

    /// <param name="Heads">Whether the heading of the turn stands above it: the newest is on top.</param>
    internal readonly record struct Entry(TurnHistoryManager.TurnAction Action, bool IsOwnTurn, bool Heads);

    public void DisplayTurns() => Show(GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(IReadOnlyList<TurnHistoryManager.Turn> turns)
    {
        entries.Clear();
        foreach (var turn in turns.Reverse())
            for (var i = turn.turnActions.Count - 1; i >= 0; i--)
                entries.Add(new(turn.turnActions[i], turn.isPlayerTurn, Heads: i == turn.turnActions.Count - 1));
        list.Count = entries.Count;
    }

    /// <summary>Who unrolls it wants to know what has just happened.</summary>
    protected override void OnEnable() => list.ScrollTo(0, atOnce: true);

    internal static UI_TurnHistoryManager AddTo(SceneObject parent)
    {
        var scroll = parent.AddHangingScroll(Dyes.Blue);
        return scroll.Object.Add<UI_TurnHistoryManager>(made =>
        {
            var page = scroll.Object.AddArea("Page");
            page.Fill(34, 58, 20, 58);
            made.list = page.Object.AddList(new(0, UI_TurnHistoryItem.Height), UI_TurnHistoryItem.AddTo, (item, index) => item.Refresh(made.entries[index]), spacing: 4, padding: 8);
        });
    }
}
