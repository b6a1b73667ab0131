/*
 * Plays the hit, attack and death animations of fighters and other cards as coroutines. Each one
 * marks its scene object with SetTransformUsed, lifts it to the top layer if the settings ask for
 * that, runs its tweens, puts the old layer back and ends with TransformFinished. The mark keeps
 * animations apart: Attacked is skipped while TransformBeingUsed is above zero, and Death can wait
 * for it to drop. The object may be destroyed during a wait, so IsAlive is tested again before it
 * is moved or its layer is changed.
 */
using Korvu.Cam;
using Korvu.Engine.Tweens;
using Korvu.Game;

namespace Korvu.Cards;

public static partial class CardAnimation
{
    public static Routine? Attacked(BoardCreature? _boardCreature)
    {
        // A hit is dropped, not queued, while another animation holds the object. The caller then
        // gets null.
        return !_boardCreature.IsAlive() || TransformBeingUsed(_boardCreature.Object) > 0 ? null : Start(Steps());

        IEnumerator Steps()
        {
            var (settings, fighterObject) = (Settings.Attacked, _boardCreature.Object);
            SetTransformUsed(fighterObject);
            var previousLayer = SetLayerRecursively(settings.animateOnTop, fighterObject, Layers.OnTop);
            yield return _boardCreature.OnAttacked(settings);
            if (fighterObject.IsAlive())
                SetLayerRecursively(settings.animateOnTop, fighterObject, previousLayer);
            TransformFinished(fighterObject);
        }
    }

    public static Routine? Attacking(BoardCreature? _boardCreature, BoardCreature? _targetBoardCreature,
        Action? _onHitCallback, Action? _onCompleteCallback)
    {
        // Unlike Attacked, an attack starts even if the object is in use. When null is returned
        // neither callback runs, so a caller must not count on _onCompleteCallback to continue.
        if (!_boardCreature.IsAlive() || !_targetBoardCreature.IsAlive())
        {
            Log.Error("Null");
            return null;
        }
        return Start(Steps());

        IEnumerator Steps()
        {
            var (settings, fighterObject) = (Settings.Attacking, _boardCreature.Object);
            SetTransformUsed(fighterObject);
            var previousLayer = SetLayerRecursively(settings.animateOnTop, fighterObject, Layers.OnTop);
            yield return _boardCreature.OnAttacking(settings, _targetBoardCreature, _onHitCallback, onComplete: null);
            // Neither row is awaited, so the completion callback can run before the rows have
            // settled.
            RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: true, _newCard: null,
                _mouseX: 0, updatePlacementIndexes: true);
            RearrageBoard(_onCompleteCallback: null, _isBottom: false, _waitForOtherAnimations: true, _newCard: null,
                _mouseX: 0, updatePlacementIndexes: true);
            if (fighterObject.IsAlive())
                SetLayerRecursively(settings.animateOnTop, fighterObject, previousLayer);
            // The mark is released before the event and the callback, so an animation that they
            // start on this fighter, such as Attacked, is not refused because of it.
            TransformFinished(fighterObject);
            OnAttacking?.Invoke();
            _onCompleteCallback?.Invoke();
        }
    }

    static void Tumble(SceneObject body, float seconds)
    {
        const float riseOnScreen = 1.1f, turnRadians = 2.6f;
        body.MoveLocalTo(body.LocalPosition + new Vector3(0, 0, riseOnScreen), seconds);
        // Multiplying on the left turns the body about its parent's Y axis, not its own. 2.6
        // radians are about 149 degrees.
        body.RotateLocalTo(Quaternion.CreateFromAxisAngle(Vector3.UnitY, turnRadians) * body.LocalRotation, seconds);
    }

    public static Routine Death(SceneObject _card, bool waitForOtherAnimations, bool destroyAfter)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var settings = Settings.Death;
            // Without this wait the animation takes over at once, and KillTweens below stops the
            // moves still running on the card.
            while (waitForOtherAnimations && TransformBeingUsed(_card) > 0)
                yield return null;
            SetTransformUsed(_card);
            var previousLayer = 0;
            if (_card.IsAlive())
            {
                previousLayer = SetLayerRecursively(settings.animateOnTop, _card, Layers.OnTop);
                _card.KillTweens();
            }
            if (settings.heightBeforeDeath != 0)
            {
                if (_card.IsAlive())
                    _card.MoveTo(_card.Position + new Vector3(0, settings.heightBeforeDeath, 0),
                        settings.timeToMoveToHeight);
                // The waits run even if the card is gone, so the routine's length depends on the
                // settings alone.
                yield return WaitForSeconds(settings.timeToMoveToHeight);
            }
            yield return WaitForSeconds(settings.waitBeforeDeath);
            if (_card.IsAlive())
                _card.ShakePosition(settings.shakeDuration, settings.shakeStrength, settings.shakeVibrato,
                    settings.shakeRandomness,
                    settings.shakeSnapping, settings.shakeFadeOut);
            yield return WaitForSeconds(settings.shakeDuration);
            if (_card.IsAlive())
            {
                // The card of a spell has already dissolved and is inactive.
                if (_card.IsActive)
                    EmitAt("FX_Card_Death", _card.Position);
                _card.ScaleTo(0, settings.scaleDownTime).WithEase(Ease.InBack);
                Tumble(_card.Children[0], settings.scaleDownTime);
            }
            yield return WaitForSeconds(settings.scaleDownTime);
            if (_card.IsAlive())
                SetLayerRecursively(settings.animateOnTop, _card, previousLayer);
            TransformFinished(_card);
            // A later animation could make the object visible again, so it is deactivated.
            _card.NullIfDestroyed()?.SetActive(false);
            // Without destroyAfter the object remains in the scene, inactive.
            if (destroyAfter && _card.IsAlive())
                _card.Destroy();
        }
    }
}
