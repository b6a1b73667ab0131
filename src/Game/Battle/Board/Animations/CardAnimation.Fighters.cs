using Korvu.Cam;
using Korvu.Engine.Tweens;

namespace Korvu.Cards;

// Animations of attacks and deaths.
public static partial class CardAnimation
{
    /// <summary>Shows that a fighter is hit, unless it no longer exists or is already being animated.</summary>
    public static Routine? Attacked(BoardCreature? _boardCreature)
    {
        return !_boardCreature.IsAlive() || TransformBeingUsed(_boardCreature.Object) > 0 ? null : Start(Steps());

        IEnumerator Steps()
        {
            var (settings, creatureObject) = (Settings.Attacked, _boardCreature.Object);
            SetTransformUsed(creatureObject);
            var layer = SetLayerRecursively(settings.animateOnTop, creatureObject, -1);
            yield return _boardCreature.OnAttacked(settings);
            if (creatureObject.IsAlive())
                SetLayerRecursively(settings.animateOnTop, creatureObject, layer);
            TransformFinished(creatureObject);
        }
    }

    public static Routine? Attacking(BoardCreature? _boardCreature, BoardCreature? _targetBoardCreature,
        Action? _onHitCallback, Action? _onCompleteCallback)
    {
        if (!_boardCreature.IsAlive() || !_targetBoardCreature.IsAlive())
        {
            Log.Error("Null");
            return null;
        }
        return Start(Steps());

        IEnumerator Steps()
        {
            var (settings, creatureObject) = (Settings.Attacking, _boardCreature.Object);
            SetTransformUsed(creatureObject);
            var layer = SetLayerRecursively(settings.animateOnTop, creatureObject, -1);
            yield return _boardCreature.OnAttacking(settings, _targetBoardCreature, _onHitCallback, null);
            RearrageBoard(null, true, true, null, 0, true);
            RearrageBoard(null, false, true, null, 0, true);
            if (creatureObject.IsAlive())
                SetLayerRecursively(settings.animateOnTop, creatureObject, layer);
            TransformFinished(creatureObject);
            OnAttacking?.Invoke();
            _onCompleteCallback?.Invoke();
        }
    }

    /// <summary>Throws a dying fighter up and turns it over.</summary>
    static void Tumble(SceneObject body, float seconds)
    {
        const float height = 1.1f, turnAngle = 2.6f;
        body.MoveLocalTo(body.LocalPosition + new Vector3(0, 0, height), seconds);
        body.RotateLocalTo(Quaternion.CreateFromAxisAngle(Vector3.UnitY, turnAngle) * body.LocalRotation, seconds);
    }

    public static Routine Death(SceneObject _card, bool waitForOtherAnimations, bool destroyAfter)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            var settings = Settings.Death;
            while (waitForOtherAnimations && TransformBeingUsed(_card) > 0)
                yield return null;
            SetTransformUsed(_card);
            var layer = 0;
            if (_card.IsAlive())
            {
                layer = SetLayerRecursively(settings.animateOnTop, _card, -1);
                _card.KillTweens();
            }
            if (settings.heightBeforeDeath != 0)
            {
                if (_card.IsAlive())
                    _card.MoveTo(_card.Position + new Vector3(0, settings.heightBeforeDeath, 0),
                        settings.timeToMoveToHeight);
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
                SetLayerRecursively(settings.animateOnTop, _card, layer);
            TransformFinished(_card);
            // A later animation could make the object visible again, so it is deactivated.
            _card.NullIfDestroyed()?.SetActive(false);
            if (destroyAfter && _card.IsAlive())
                _card.Destroy();
        }
    }
}
