/*
 * Runs the animation of a power and makes sure that the power is applied once, whether or not an
 * animation exists for it. ActivatePowerAnimation does its preparation at once, namely the mark,
 * the target, the sound and the visuals, and then starts a routine that waits for the sequence,
 * applies the power if that is still to be done and removes the mark. The other methods are the
 * tools of the sequences: timed steps, projectiles, effects and the search for neighbouring cards.
 */
using Korvu.Cam;
using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game.Creatures;

namespace Korvu;

public static partial class PowerAnimations
{
    static GameState State => GameplayService.gameState;

    public static Routine ActivatePowerAnimation(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, TargetData _targetInfo)
    {
        var isOpponentsPower = _attackingplayer != State.currentPlayer;
        if (isOpponentsPower)
            CardAnimation.LetOpponentCardDisappear();
        // The fighters on the board are not rearranged while any object is marked as animated.
        var markedObject = (_attackingplayer.player as Component)?.Object ?? GetKorvuObject(_attackingplayer);
        // The routine has to release this same object at its end, so it is kept in a variable
        // instead of being looked up again.
        CardAnimation.SetTransformUsed(markedObject);
        var isPowerApplied = false;
        // A power without a target, or one whose target cannot be found, is shown on the caster's
        // own hero.
        var target = FindTarget(_targetInfo) ?? GetKorvuObject(_attackingplayer);
        World.Current.Audio.Play("KorvuAbilities_" + (KorvPower)_power.korvuPowerID);
        PowerVisuals.Show(_power, _attackingplayer, GetKorvuObject(_attackingplayer), target);
        return Run(Steps());

        IEnumerator Steps()
        {
            // An ID outside the table gives null, and the power is then applied without an
            // animation.
            if (AnimationsByPowerId.ElementAtOrDefault(_power.korvuPowerID) is { } playAnimation)
                yield return playAnimation(_attackingplayer, _power, ApplyPower, target);
            // This does nothing if the sequence has already applied the power. It covers the
            // powers that have no sequence.
            ApplyPower();
            CardAnimation.TransformFinished(markedObject);
        }

        void ApplyPower()
        {
            if (!isPowerApplied)
                ActivatePower?.Invoke();
            isPowerApplied = true;
        }
    }

    delegate Routine PowerAnimation(PlayerInfo attacker, RuntimePower power, Action? applyPower, SceneObject target);

    /// <summary>
    /// The position in this table is the korvuPowerID, so the order must not change: 0 is
    /// Power_DimensionalShift, 3 is Power_AncientInstincts and 20 is Power_LifeoftheParty. An entry
    /// put in the middle would shift the animations of the powers after it.
    /// </summary>
    static readonly PowerAnimation[] AnimationsByPowerId =
    [
        Power_DimensionalShift, Power_SmokeBomb, Power_UnleashHell, Power_AncientInstincts, Power_FastDevelopment,
        Power_LickingWounds, Power_Coaching,
        Power_InsiderTrading, Power_RoughSeas, Power_SwiftHealing, Power_RelaxingMoment, Power_KatanaSlice,
        Power_CyberneticBoost, Power_QuickStudy,
        Power_Lasso, Power_Slapstick, Power_ButlerService, Power_FireBall, Power_StandGuard,
        Power_FrostfireBlast, Power_LifeoftheParty,
    ];

    static SceneObject? FindTarget(TargetData info)
    {
        if (!info.hasTarget || State.GetPlayer(info.targetPhotonID) is not { } player)
            return null;
        var korvu = (player.avatar as PlayerAvatar).NullIfDestroyed()?.Object;
        // A creature that is no longer on the board is replaced by the hero of its owner.
        return info.targetPlayer ? korvu
            : (player.GetBoardCreature(info.cardInstance) as BoardCreature).NullIfDestroyed()?.Object ?? korvu;
    }

    static Routine Run(IEnumerator steps) => GlobalCoroutine.StartGlobalCoroutine(steps);

    static Routine Play(params (float Delay, Action? Action)[] steps)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            foreach (var (delay, action) in steps)
            {
                // A pause of zero does not yield, so the action runs in the same step as the one
                // before it.
                if (delay > 0)
                    yield return Wait.Seconds(delay);
                action?.Invoke();
            }
        }
    }

    static KorvuController GetKorvuController(PlayerInfo player) => ((PlayerAvatar)player.avatar!).korvuController;

    static SceneObject GetKorvuObject(PlayerInfo player) => ((PlayerAvatar)player.avatar!).Object;

    static void Animate(this PlayerInfo player, KorvuAnimationType type) =>
        GetKorvuController(player).korvuAnimationController.PlayAnimation(type, subState: 0, uniqueSubState: true);

    static void AnimateIdle(this PlayerInfo player, int variant) =>
        GetKorvuController(player).korvuAnimationController.PlayAnimation(
            KorvuAnimationType.Idle, variant, uniqueSubState: false);

    static SceneObject? EmitAt(string effectName, Vector3 position, Quaternion? rotation = null) =>
        FXService.Instance?.EmitFX(effectName, position, _transform: null, rotation, _aliveTime: -1);

    /// <summary>
    /// The offset is added along the world axes and is not turned with the target.
    /// </summary>
    static void EmitAtObject(string effectName, SceneObject target, Vector3 offset = default)
    {
        if (target.IsAlive())
            EmitAt(effectName, target.Position + offset, target.Rotation);
    }

    static void ShakeCamera() => Camera_Shake.Instance?.Play(
        duration: 0.3f, strength: 1, vibrato: 20, randomness: 100, snapping: false, fadeOut: true);

    /// <summary>A projectile grows in front of the Korvu's mouth and flies to the target.</summary>
    static Routine Shoot(PlayerInfo attacker, string effectName, bool followsMouthWhileGrowing, float scale,
        KorvuAnimationType korvuAnimation, float flightTime, SceneObject target, Action showImpact,
        float delayAfterHit, Action? applyPower, Vector3 offsetFromMouth = default)
    {
        var mouth = GetKorvuController(attacker).GetKorvuBoneData(KorvuBones.Mouth)!;
        var projectile = EmitAt(effectName, mouth.Position);
        var originalParent = projectile?.Parent;
        if (projectile is not null)
        {
            if (followsMouthWhileGrowing)
            {
                projectile.SetParent(mouth);
                projectile.LocalPosition = offsetFromMouth;
            }
            (projectile.LocalScale, projectile.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
        // Growth takes as long as the pause before Fly, and the flight as long as the pause before
        // Hit. With a flight of 0.3 s and a delay of 0.4 s, the steps come at about 0.1, 0.33,
        // 0.63 and 1.03 s.
        return Play((0.1f, Grow), (0.233333f, Fly), (flightTime, Hit), (delayAfterHit, applyPower));

        void Grow()
        {
            projectile.NullIfDestroyed()?.ScaleTo(scale, 0.23333f);
            attacker.Animate(korvuAnimation);
        }

        void Fly()
        {
            // If either object is gone, there is no flight, but Hit and the power still follow at
            // their usual times.
            if (!projectile.IsAlive() || !target.IsAlive())
                return;
            if (followsMouthWhileGrowing)
                projectile.SetParent(originalParent);
            // The aim is fixed here, one unit above the target, and a target that moves later is
            // not followed.
            projectile.MoveTo(target.Position + Vector3.UnitY, flightTime).WithEase(Ease.Linear);
        }

        void Hit()
        {
            projectile.NullIfDestroyed()?.SetActive(false);
            ShakeCamera();
            showImpact();
        }
    }

    static (RuntimeCard? Left, RuntimeCard Target, RuntimeCard? Right)? GetTargetWithNeighbours(
        PlayerInfo attacker, SceneObject target)
    {
        // A PlayerAvatar is a BoardCreature too, so heroes have to be ruled out separately.
        if (target.NullIfDestroyed()?.Get<BoardCreature>() is not { card: { } card } boardCreature
            || boardCreature is PlayerAvatar)
            return null;
        var isOpponentAttacked = NetworkingUtils.GetLocalPlayer()?.viewID == attacker.photonID;
        // The opponent's row is shown from right to left.
        var stepToLeft = isOpponentAttacked ? 1 : -1;
        var row = State.GetOppositePlayer(attacker.photonID)!.board.cards;
        // For a card at index 2, the left neighbour is 3 and the right one 1 when the local player
        // attacks, and the other way round when the opponent does. At an end of the row, one of
        // them is null.
        return (row.Find(neighbour => neighbour.boardIndex == card.boardIndex + stepToLeft), card,
            row.Find(neighbour => neighbour.boardIndex == card.boardIndex - stepToLeft));
    }

    static SceneObject? GetFighterObject(PlayerInfo player, RuntimeCard card) =>
        (player.GetBoardCreature(card.instanceId) as BoardCreature).NullIfDestroyed()?.Object;
}
