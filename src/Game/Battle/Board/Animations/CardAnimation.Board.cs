using Korvu.Engine.Tweens;

namespace Korvu.Cards;

// Arranges the rows of fighters.
public static partial class CardAnimation
{
    /// <summary>A card that waits in a row has the width of a fighter, so that it covers none.</summary>
    const float WaitingSize = 0.82f;

    /// <summary>A position in a row, for a fighter or for a card that will become one.</summary>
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

    public static Routine MoveCreatureToHomePosition(SceneObject _transform, Vector3 _homePosition, bool _forceMove,
        Action? finishedMovement,
        bool _playedAnimation)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            while (!_forceMove && AnyTransformBeingUsed())
                yield return null;
            var settings = Settings.RearrangeBoard;
            if (_transform.IsAlive())
            {
                var layer = SetLayerRecursively(settings.animateOnTop, _transform, -1);
                if (_transform.Get<CardView>() is not null)
                    _transform.SetTouchable(false);
                _transform.KillTweens();
                if (_playedAnimation)
                {
                    var played = Settings.Played;
                    _transform.MoveTo(_homePosition, played.fighterMoveTime).Along(played.fighterMoveCurve);
                    _transform.RotateTo(Angles.ToRotation(played.fighterCardAngle), played.fighterMoveTime);
                    yield return WaitForSeconds(played.fighterMoveTime);
                }
                else
                {
                    var ground = Screen.playerBoard.Position.Y + settings.groundOffset;
                    var isOnGround = MathF.Round(_transform.Position.Y, 1) == MathF.Round(ground, 1);
                    _transform.MoveTo(_homePosition, settings.moveTime)
                        .Along(isOnGround ? null : settings.moveEaseType);
                    _transform.RotateTo(Angles.ToRotation(settings.cardAngle), settings.rotateTime);
                    if (_transform.Get<CardView>() is { } waiting)
                        _transform.ScaleTo(WaitingSize * waiting.RowSize, settings.moveTime);
                    else if (_transform.Get<BoardCreature>() is { } fighter)
                        _transform.ScaleTo(fighter.Size, settings.moveTime);
                    yield return WaitForSeconds(settings.moveTime);
                }
                if (_transform.IsAlive())
                {
                    if (_transform.Get<BoardCreature>() is not null)
                        _transform.SetTouchable(true);
                    SetLayerRecursively(settings.animateOnTop, _transform, layer);
                }
            }
            finishedMovement?.Invoke();
        }
    }

    /// <summary>Arranges a row again, with space for a new card at the position of the pointer.</summary>
    /// <param name="_waitForOtherAnimations">Despite its name, true moves the fighters immediately.</param>
    public static Routine RearrageBoard(Action? _onCompleteCallback, bool _isBottom, bool _waitForOtherAnimations,
        CardView? _newCard, float _mouseX,
        bool updatePlacementIndexes)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var side = _isBottom ? State.currentPlayer : State.currentOpponent;
            if (side is not null && GameplayService.gameplayUIManager is not null)
                Place(Arrange(side, _isBottom, _newCard, _mouseX, updatePlacementIndexes), _isBottom,
                    _waitForOtherAnimations, _newCard);
            yield return WaitForSeconds(Settings.RearrangeBoard.moveTime);
            _onCompleteCallback?.Invoke();
        }
    }

    static List<CardArrangementInfo> Arrange(PlayerInfo side, bool isBottom, CardView? newCard, float mouseX,
        bool updatePlacementIndexes)
    {
        var standing = side.BoardCards.OfType<BoardCreature>().Where(view => view.IsAlive())
            .Select(view => new CardArrangementInfo { transform = view.Object, boardCreature = view });
        var waiting = GameplayService.ActionQueue.queuedFighterCards.OfType<CardView>()
            .Where(view => view.IsAlive() && view.card.cardType == CardTypesEnum.Fighter
                && view.card.ownerPlayer == side)
            .Select(view => new CardArrangementInfo { transform = view.Object, cardView = view });
        var sorted = standing.Concat(waiting).OrderBy(entry => entry.PlacementIndex).ToList();
        // The card follows the pointer with a delay, so the position of the pointer is more accurate.
        var nearest = newCard is null ? null
            : sorted.MinBy(entry =>
                Vector3.Distance(entry.transform.Position, newCard.Object.Position with { X = mouseX }));

        var row = new List<CardArrangementInfo>();
        foreach (var entry in sorted)
        {
            row.Add(entry);
            // A human opponent's device has already determined the order.
            if (!isBottom && side.player.isHuman)
                continue;
            if (updatePlacementIndexes)
                entry.PlacementIndex = row.Count - 1;
            if (entry != nearest)
                continue;
            var added = new CardArrangementInfo { transform = newCard!.Object, cardView = newCard };
            if (mouseX <= nearest.transform.Position.X)
            {
                row.Insert(row.Count - 1, added);
                (added.PlacementIndex, nearest.PlacementIndex) = (row.Count - 2, row.Count - 1);
            }
            else
            {
                row.Add(added);
                added.PlacementIndex = row.Count - 1;
            }
        }
        return row;
    }

    static void Place(List<CardArrangementInfo> row, bool isBottom, bool atOnce, CardView? newCard)
    {
        var (settings, board) =
            (Settings.RearrangeBoard, (isBottom ? Screen.playerBoard : Screen.opponentBoard).Position);
        // The opponent's row is mirrored.
        var side = isBottom ? 1 : -1;
        var leaving = Screen.dying.Where(fighter => fighter.IsAlive()
            && fighter.ownerPlayer == State.currentPlayer == isBottom)
            .Select(fighter => side * fighter.HomePosition.X).ToArray();
        var places = Row.Of(row.Count + leaving.Length, isBottom, settings.horizontalGap);
        // Fighters of all sizes have their feet on the same line.
        var (gap, y, z) = (places.Gap, board.Y + settings.groundOffset,
            board.Z + side * settings.verticalPosition - BattleTemplates.Feet * (places.Size - 1));
        for (var i = 0; i < row.Count; i++)
        {
            var along = side * (row[i].boardCreature?.HomePosition ?? row[i].transform.Position).X;
            var index = i + leaving.Count(before => before < along);
            var place = new Vector3(board.X + places.Center + side * gap
                * (index - (row.Count + leaving.Length - 1) / 2f), y, z);
            if (row[i].boardCreature is { } creature)
            {
                creature.Size = places.Size;
                creature.SetHomePosition(place, atOnce);
                continue;
            }
            var view = row[i].cardView!;
            view.SetTargetHomePosition(place);
            view.RowSize = places.Size;
            if (view != newCard)
                MoveCreatureToHomePosition(view.Object, WaitingPlace(view), true, null, false);
        }
        if (row.Count == 0)
            newCard?.SetTargetHomePosition(new(board.X + side * gap / 2, y, z));
    }
}
