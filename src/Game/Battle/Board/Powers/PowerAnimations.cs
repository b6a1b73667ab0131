using Korvu.Cam;
using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game.Creatures;

namespace Korvu;

/// <summary>
/// The animations of the heroes' powers. A power takes effect exactly once, at the end of its animation, even if its
/// target no longer exists.
/// </summary>
public static partial class PowerAnimations
{
    static GameState State => GameplayService.gameState;

    public static Routine ActivatePowerAnimation(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, TargetData _targetInfo)
    {
        var playerObject = (_attackingplayer.player as Component)?.Object ?? GetHeroObject(_attackingplayer);
        if (_attackingplayer != State.currentPlayer)
            CardAnimation.RemoveReadableCard();
        CardAnimation.SetTransformUsed(playerObject);
        var hasTakenEffect = false;
        var target = FindTarget(_targetInfo) ?? GetHeroObject(_attackingplayer);
        World.Current.Audio.Play("KorvuAbilities_" + (KorvPower)_power.korvuPowerID);
        PowerSymbols.Show(_power, _attackingplayer, GetHeroObject(_attackingplayer), target);
        return Run(Steps());

        IEnumerator Steps()
        {
            if (Sequences.ElementAtOrDefault(_power.korvuPowerID) is { } sequence)
                yield return sequence(_attackingplayer, _power, ApplyPower, target);
            ApplyPower();
            CardAnimation.TransformFinished(playerObject);
        }

        void ApplyPower()
        {
            if (!hasTakenEffect)
                ActivatePower?.Invoke();
            hasTakenEffect = true;
        }
    }

    delegate Routine Sequence(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition);

    static readonly Sequence[] Sequences =
    [
        Power_DimensionalShift, Power_SmokeBomb, Power_UnleashHell, Power_AncientInstincts, Power_FastDevelopment,
        Power_LickingWounds, Power_Coaching,
        Power_InsiderTrading, Power_RoughSeas, Power_SwiftHealing, Power_RelaxingMoment, Power_KatanaSlice,
        Power_CyberneticBoost, Power_QuickStudy,
        Power_Lasso, Power_Slapstick, Power_ButlerService, Power_FireBall, Power_StandGuard,
        Power_FrostfireBlast, Power_LifeoftheParty,
    ];

    /// <summary>
    /// Returns null if there is no target. If the target card no longer exists, returns the hero of its player.
    /// </summary>
    static SceneObject? FindTarget(TargetData info)
    {
        if (!info.hasTarget || State.GetPlayer(info.targetPhotonID) is not { } player)
            return null;
        var hero = (player.avatar as PlayerAvatar).NullIfDestroyed()?.Object;
        return info.targetPlayer ? hero
            : (player.GetBoardCreature(info.cardInstance) as BoardCreature).NullIfDestroyed()?.Object ?? hero;
    }

    static Routine Run(IEnumerator steps) => GlobalCoroutine.StartGlobalCoroutine(steps);

    static Routine Play(params (float Delay, Action? Action)[] steps)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            foreach (var (delay, action) in steps)
            {
                if (delay > 0)
                    yield return Wait.Seconds(delay);
                action?.Invoke();
            }
        }
    }

    static KorvuController GetHeroController(PlayerInfo player) => ((PlayerAvatar)player.avatar!).korvuController;

    static SceneObject GetHeroObject(PlayerInfo player) => ((PlayerAvatar)player.avatar!).Object;

    static void Animate(this PlayerInfo player, KorvuAnimationType type) =>
        GetHeroController(player).korvuAnimationController.PlayAnimation(type, 0, true);

    static void AnimateIdle(this PlayerInfo player, int variant) =>
        GetHeroController(player).korvuAnimationController.PlayAnimation(KorvuAnimationType.Idle, variant, false);

    static SceneObject? EmitAt(string name, Vector3 position, Quaternion? rotation = null) =>
        FXService.Instance?.EmitFX(name, position, null, rotation, -1);

    /// <summary>
    /// Shows an effect at the position and with the rotation of an object, if the object still exists.
    /// </summary>
    static void EmitOn(string name, SceneObject target, Vector3 offset = default)
    {
        if (target.IsAlive())
            EmitAt(name, target.Position + offset, target.Rotation);
    }

    static void ShakeCamera() => Camera_Shake.Instance?.Play(0.3f, 1, 20, 100, snapping: false, fadeOut: true);

    /// <summary>A projectile grows in front of the hero's mouth and flies to the target.</summary>
    /// <param name="mouthOffset">
    /// While the projectile grows, it follows the mouth at this distance. If null, it does not follow the mouth.
    /// </param>
    static Routine Shoot(PlayerInfo attacker, string effectName, Vector3? mouthOffset, float size,
        KorvuAnimationType heroAnimation, float flightTime, SceneObject target, Action showImpact, float finalDelay,
        Action? activatePower)
    {
        var mouth = GetHeroController(attacker).GetKorvuBoneData(KorvuBones.Mouth)!;
        var projectile = EmitAt(effectName, mouth.Position);
        var parent = projectile?.Parent;
        if (projectile is not null)
        {
            if (mouthOffset is { } offset)
            {
                projectile.SetParent(mouth);
                projectile.LocalPosition = offset;
            }
            (projectile.LocalScale, projectile.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
        return Play((0.1f, Grow), (0.233333f, Fly), (flightTime, Hit), (finalDelay, activatePower));

        void Grow()
        {
            projectile.NullIfDestroyed()?.ScaleTo(size, 0.23333f);
            attacker.Animate(heroAnimation);
        }

        void Fly()
        {
            if (!projectile.IsAlive() || !target.IsAlive())
                return;
            if (mouthOffset is not null)
                projectile.SetParent(parent);
            projectile.MoveTo(target.Position + Vector3.UnitY, flightTime).WithEase(Ease.Linear);
        }

        void Hit()
        {
            projectile.NullIfDestroyed()?.SetActive(false);
            ShakeCamera();
            showImpact();
        }
    }

    /// <summary>Returns the attacked fighter and its neighbours to the left and right on the screen.</summary>
    static (RuntimeCard? Left, RuntimeCard Target, RuntimeCard? Right)? GetTargetWithNeighbours(
        PlayerInfo attacker, SceneObject target)
    {
        if (target.NullIfDestroyed()?.Get<BoardCreature>() is not { card: { } card } creature
            || creature is PlayerAvatar)
            return null;
        var stepToLeft = NetworkingUtils.GetLocalPlayer()?.viewID == attacker.photonID ? 1 : -1;
        var row = State.GetOppositePlayer(attacker.photonID)!.board.cards;
        return (row.Find(other => other.boardIndex == card.boardIndex + stepToLeft), card,
            row.Find(other => other.boardIndex == card.boardIndex - stepToLeft));
    }

    static SceneObject? GetViewObject(PlayerInfo player, RuntimeCard card) =>
        (player.GetBoardCreature(card.instanceId) as BoardCreature).NullIfDestroyed()?.Object;
}
