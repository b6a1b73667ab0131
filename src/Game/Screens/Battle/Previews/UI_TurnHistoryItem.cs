using Korvu.Engine.Canvases;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>One action: who did it, what it was, and to whom.</summary>
sealed class UI_TurnHistoryItem : Component
{
    public const float Height = 214;

    static readonly Vector2 CardSize = new(118, 165);

    UILocLabelTextMesh turnText = null!;
    Painting actionType = null!, power = null!;
    CardRenderUI actor = null!, target = null!;
    Puppet hero = null!;

    public void Refresh(UI_TurnHistoryManager.Entry entry)
    {
        var (action, isOwnTurn, heads) = entry;
        turnText.Object.SetActive(heads);
        turnText.Set(isOwnTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn);
        var isAttack = action.actionType is TurnHistoryManager.ActionType.AttackKorvu or TurnHistoryManager.ActionType.AttackBoardCreature;
        actionType.Artwork = action.actionType switch
        {
            TurnHistoryManager.ActionType.MoveToGraveyard => new Medal("tombstone", Tone.Plum.Middle),
            TurnHistoryManager.ActionType.PlayHandCard => new Medal("card-play", Tone.Blue.Middle),
            _ => new Medal("crossed-swords", Tone.Red.Middle),
        };
        Show(actor, action.korvPowerUsed ? null : action.cardID1);
        Show(target, action.actionType == TurnHistoryManager.ActionType.AttackBoardCreature ? action.cardID2 : null);
        var state = GameplayService.gameState;
        var (active, other) = isOwnTurn ? (state.currentPlayer, state.currentOpponent) : (state.currentOpponent, state.currentPlayer);
        power.Object.SetActive(action.korvPowerUsed);
        if (action.korvPowerUsed && active?.korvPower is { } used)
            power.Artwork = HudSide.PowerMedal(used.powerReference);
        var hitsHero = isAttack && action.actionType == TurnHistoryManager.ActionType.AttackKorvu;
        hero.Object.SetActive(hitsHero);
        if (hitsHero && other?.korvuData is { } look)
            hero.Show(look, Pose.Face);
    }

    internal static UI_TurnHistoryItem AddTo(SceneObject cell) => cell.Add<UI_TurnHistoryItem>(item =>
    {
        item.turnText = cell.AddLabel(LocIDs.Battle_YourTurn, TypeStyle.Heading with { Size = 34 });
        item.turnText.Area.Between(new(0, 1), Vector2.One, 0, -42);
        (item.actor, item.target) = (AddCard(0.2f), AddCard(0.8f));
        item.power = cell.AddPainting(new Medal("paw-print", Color.White), "Power");
        item.power.Area.At(new(0.2f, 0), new(0, 84), new(112), new(0.5f));
        item.hero = cell.AddCreature();
        item.hero.Area.At(new(0.8f, 0), new(0, 10), new(120, 140), new(0.5f, 0));
        item.actionType = cell.AddPainting(new Medal("card-play", Color.White), "Action");
        item.actionType.Area.At(new(0.5f, 0), new(0, 84), new(72), new(0.5f));
        foreach (var part in (ReadOnlySpan<Painting>)[item.power, item.actionType])
            part.RaycastTarget = false;

        CardRenderUI AddCard(float x)
        {
            var card = CardViews.Menu(CardQuality.Low).Instantiate<CardRenderUI>(cell);
            card.Area.At(new(x, 0), new(0, 2), CardSize, new(0.5f, 0));
            return card;
        }
    });

    static void Show(CardRenderUI view, CardID? card)
    {
        var isKnown = card is { id: >= 0 };
        view.Object.SetActive(isKnown);
        // A row that was out of sight has lost its faces.
        if (isKnown && (view.CardId != card!.Value || !view.CardRendered && !view.CurrentlyRendering))
            view.RenderCard(card.Value).Forget();
    }
}
