using Korvu.Engine.Tweens;
using Korvu.Game;

namespace Korvu.Cards;

public static partial class CardAnimation
{
    /// <summary>At this scale, a played card that waits above the row is as wide as a fighter.</summary>
    const float QueuedCardScaleFactor = 0.82f;

    /// <summary>A fighter in a row, or a card that will become a fighter.</summary>
    public sealed class CardArrangementInfo
    {
        public SceneObject transform = null!;
        public BoardCreature? boardCreature;
        public CardView? cardView;

        public bool isOnBoard => boardCreature is not null;

        public int PlacementIndex
        {
            get => Card?.placementIndex ?? 0;
            set
            {
                if (Card is { } card)
                    card.placementIndex = value;
            }
        }

        public int BoardIndex
        {
            get => Card?.boardIndex ?? 0;
            set
            {
                if (Card is { } card)
                    card.boardIndex = value;
            }
        }

        RuntimeCard? Card => boardCreature?.card ?? cardView?.card;
    }

    /// <param name="_forceMove">Whether to start immediately instead of waiting for other animations.</param>
    public static Routine MoveCreatureToHomePosition(SceneObject _transform, Vector3 _homePosition, bool _forceMove,
        Action? finishedMovement,
        bool _playedAnimation)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            while (!_forceMove && AnyTransformBeingUsed())
                yield return null;
            // The row may have changed while this fighter was waiting.
            if (_transform.Get<BoardCreature>() is { } waitingFighter)
                _homePosition = waitingFighter.HomePosition;
            var settings = Settings.RearrangeBoard;
            if (_transform.IsAlive())
            {
                var previousLayer = SetLayerRecursively(settings.animateOnTop, _transform, Layers.OnTop);
                if (_transform.Get<CardView>() is not null)
                    _transform.SetTouchable(false);
                _transform.KillTweens();
                if (_playedAnimation)
                {
                    var playedSettings = Settings.Played;
                    _transform.MoveTo(_homePosition, playedSettings.fighterMoveTime)
                        .WithCurve(playedSettings.fighterMoveCurve);
                    _transform.RotateTo(Angles.ToRotation(playedSettings.fighterCardAngle),
                        playedSettings.fighterMoveTime);
                    yield return WaitForSeconds(playedSettings.fighterMoveTime);
                }
                else
                {
                    var groundHeight = Screen.playerBoard.Position.Y + settings.groundOffset;
                    var isOnGround = MathF.Round(_transform.Position.Y, 1) == MathF.Round(groundHeight, 1);
                    _transform.MoveTo(_homePosition, settings.moveTime)
                        .WithCurve(isOnGround ? null : settings.moveEaseType);
                    _transform.RotateTo(Angles.ToRotation(settings.cardAngle), settings.rotateTime);
                    if (_transform.Get<CardView>() is { } queuedCard)
                        _transform.ScaleTo(QueuedCardScaleFactor * queuedCard.ScaleOnBoard, settings.moveTime);
                    else if (_transform.Get<BoardCreature>() is { } fighter)
                        _transform.ScaleTo(fighter.Scale, settings.moveTime);
                    yield return WaitForSeconds(settings.moveTime);
                }
                if (_transform.IsAlive())
                {
                    if (_transform.Get<BoardCreature>() is not null)
                        _transform.SetTouchable(true);
                    SetLayerRecursively(settings.animateOnTop, _transform, previousLayer);
                }
            }
            finishedMovement?.Invoke();
        }
    }

    /// <param name="_waitForOtherAnimations">If true, the fighters do not wait, despite the parameter's name.</param>
    /// <param name="_newCard">A dragged card that gets a gap in the row at <paramref name="_mouseX"/>.</param>
    public static Routine RearrageBoard(Action? _onCompleteCallback, bool _isBottom, bool _waitForOtherAnimations,
        CardView? _newCard, float _mouseX,
        bool updatePlacementIndexes)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var owner = _isBottom ? State.currentPlayer : State.currentOpponent;
            if (owner is not null && GameplayService.gameplayUIManager is not null)
                PositionRow(OrderRow(owner, _isBottom, _newCard, _mouseX, updatePlacementIndexes), _isBottom,
                    _waitForOtherAnimations, _newCard);
            yield return WaitForSeconds(Settings.RearrangeBoard.moveTime);
            _onCompleteCallback?.Invoke();
        }
    }

    static List<CardArrangementInfo> OrderRow(PlayerInfo owner, bool isBottom, CardView? newCard, float mouseX,
        bool updatePlacementIndexes)
    {
        var fighters = owner.BoardCards.OfType<BoardCreature>().Where(view => view.IsAlive())
            .Select(view => new CardArrangementInfo { transform = view.Object, boardCreature = view });
        var queuedCards = GameplayService.ActionQueue.queuedFighterCards.OfType<CardView>()
            .Where(view => view.IsAlive() && view.card.cardType == CardTypesEnum.Fighter
                && view.card.ownerPlayer == owner)
            .Select(view => new CardArrangementInfo { transform = view.Object, cardView = view });
        var sortedEntries = fighters.Concat(queuedCards).OrderBy(entry => entry.PlacementIndex).ToList();
        // The new card follows the pointer with a delay, so the position of the pointer is used.
        var nearestEntry = newCard is null ? null
            : sortedEntries.MinBy(entry =>
                Vector3.Distance(entry.transform.Position, newCard.Object.Position with { X = mouseX }));

        var row = new List<CardArrangementInfo>();
        foreach (var entry in sortedEntries)
        {
            row.Add(entry);
            // The device of a human opponent decides the order of the opponent's row.
            if (!isBottom && owner.player.isHuman)
                continue;
            if (updatePlacementIndexes)
                entry.PlacementIndex = row.Count - 1;
            if (entry != nearestEntry)
                continue;
            var newEntry = new CardArrangementInfo { transform = newCard!.Object, cardView = newCard };
            if (mouseX <= nearestEntry.transform.Position.X)
            {
                row.Insert(row.Count - 1, newEntry);
                (newEntry.PlacementIndex, nearestEntry.PlacementIndex) = (row.Count - 2, row.Count - 1);
            }
            else
            {
                row.Add(newEntry);
                newEntry.PlacementIndex = row.Count - 1;
            }
        }
        return row;
    }

    static void PositionRow(List<CardArrangementInfo> row, bool isBottom, bool forceMove, CardView? newCard)
    {
        var (settings, boardPosition) =
            (Settings.RearrangeBoard, (isBottom ? Screen.playerBoard : Screen.opponentBoard).Position);
        var direction = isBottom ? 1 : -1;
        // Dying fighters keep their space in the row.
        var dyingFighterXs = Screen.dyingFighters.Where(fighter => fighter.IsAlive()
            && fighter.ownerPlayer == State.currentPlayer == isBottom)
            .Select(fighter => direction * fighter.HomePosition.X).ToArray();
        var layout = RowLayout.Create(row.Count + dyingFighterXs.Length, isBottom, settings.horizontalGap);
        // Fighters of all sizes have their feet on the same line.
        var (spacing, y, z) = (layout.SlotWidth, boardPosition.Y + settings.groundOffset,
            boardPosition.Z + direction * settings.verticalPosition
                - BattleTemplates.FighterFeetZ * (layout.FighterScale - 1));
        for (var i = 0; i < row.Count; i++)
        {
            var entryX = direction * (row[i].boardCreature?.HomePosition ?? row[i].transform.Position).X;
            var slotIndex = i + dyingFighterXs.Count(dyingX => dyingX < entryX);
            var position = new Vector3(boardPosition.X + layout.CenterX + direction * spacing
                * (slotIndex - (row.Count + dyingFighterXs.Length - 1) / 2f), y, z);
            if (row[i].boardCreature is { } fighter)
            {
                fighter.Scale = layout.FighterScale;
                fighter.SetHomePosition(position, forceMove);
                continue;
            }
            var view = row[i].cardView!;
            view.SetTargetHomePosition(position);
            view.ScaleOnBoard = layout.FighterScale;
            if (view != newCard)
                MoveCreatureToHomePosition(view.Object, GetPositionAboveRow(view), _forceMove: true,
                    finishedMovement: null, _playedAnimation: false);
        }
        if (row.Count == 0)
            newCard?.SetTargetHomePosition(new(boardPosition.X + direction * spacing / 2, y, z));
    }
}
