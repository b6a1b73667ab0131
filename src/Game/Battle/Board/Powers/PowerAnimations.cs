using Korvu.Cam;
using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game.Creatures;

namespace Korvu;

/// <summary>
/// The animations of the creatures' powers. The effect always happens once, at the end, even if some of the objects
/// have been destroyed.
/// </summary>
public static partial class PowerAnimations
{
    static GameState State => GameplayService.gameState;

    public static Routine ActivatePowerAnimation(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, TargetData _targetInfo)
    {
        var caster = (_attackingplayer.player as Component)?.Object ?? HeroObjectOf(_attackingplayer);
        if (_attackingplayer != State.currentPlayer)
            CardAnimation.RemoveReadableCard();
        CardAnimation.SetTransformUsed(caster);
        var isDone = false;
        var target = FindTarget(_targetInfo) ?? HeroObjectOf(_attackingplayer);
        World.Current.Audio.Play("KorvuAbilities_" + (KorvPower)_power.korvuPowerID);
        PowerSigns.Show(_power, _attackingplayer, HeroObjectOf(_attackingplayer), target);
        return GlobalCoroutine.StartGlobalCoroutine(Play());

        IEnumerator Play()
        {
            if (Sequences.ElementAtOrDefault(_power.korvuPowerID) is { } sequence)
                yield return sequence(_attackingplayer, _power, Complete, target);
            Complete();
            CardAnimation.TransformFinished(caster);
        }

        void Complete()
        {
            if (!isDone)
                ActivatePower?.Invoke();
            isDone = true;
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

    /// <summary>Returns null if there is no target. If the target no longer exists, its hero is returned.</summary>
    static SceneObject? FindTarget(TargetData info)
    {
        if (!info.hasTarget || State.GetPlayer(info.targetPhotonID) is not { } player)
            return null;
        var hero = (player.avatar as PlayerAvatar).OrNull()?.Object;
        return info.targetPlayer ? hero
            : (player.GetBoardCreature(info.cardInstance) as BoardCreature).OrNull()?.Object ?? hero;
    }

    static Routine Run(IEnumerator steps) => GlobalCoroutine.StartGlobalCoroutine(steps);

    static Routine Play(params (float After, Action? Do)[] steps)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            foreach (var (after, act) in steps)
            {
                if (after > 0)
                    yield return Wait.Seconds(after);
                act?.Invoke();
            }
        }
    }

    static KorvuController HeroOf(PlayerInfo player) => ((PlayerAvatar)player.avatar!).korvuController;

    static SceneObject HeroObjectOf(PlayerInfo player) => ((PlayerAvatar)player.avatar!).Object;

    static void Act(this PlayerInfo player, KorvuAnimationType kind) =>
        HeroOf(player).korvuAnimationController.PlayAnimation(kind, 0, true);

    static void Idle(this PlayerInfo player, int variant) =>
        HeroOf(player).korvuAnimationController.PlayAnimation(KorvuAnimationType.Idle, variant, false);

    static SceneObject? Emit(string name, Vector3 position, Quaternion? rotation = null) =>
        FXService.Instance?.EmitFX(name, position, null, rotation, -1);

    /// <summary>Shows an effect at the position and with the rotation of an object, if that still exists.</summary>
    static void EmitAt(string name, SceneObject at, Vector3 offset = default)
    {
        if (at.IsAlive())
            Emit(name, at.Position + offset, at.Rotation);
    }

    static void PowerShake() => Camera_Shake.Instance?.Play(0.3f, 1, 20, 100, snapping: false, fadeOut: true);

    /// <summary>Something grows in front of the hero's mouth and flies to the target.</summary>
    static Routine Shoot(PlayerInfo attacker, string effect, Vector3? heldAt, float size, KorvuAnimationType attack,
        float flightTime, SceneObject target,
        Action impact, float rest, Action? activatePower)
    {
        var mouth = HeroOf(attacker).GetKorvuBoneData(KorvuBones.Mouth)!;
        var projectile = Emit(effect, mouth.Position);
        var parent = projectile?.Parent;
        if (projectile is not null)
        {
            if (heldAt is { } place)
            {
                projectile.SetParent(mouth);
                projectile.LocalPosition = place;
            }
            (projectile.LocalScale, projectile.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
        return Play((0.1f, Grow), (0.233333f, Fly), (flightTime, Strike), (rest, activatePower));

        void Grow()
        {
            projectile.OrNull()?.ScaleTo(size, 0.23333f);
            attacker.Act(attack);
        }

        void Fly()
        {
            if (!projectile.IsAlive() || !target.IsAlive())
                return;
            if (heldAt is not null)
                projectile.SetParent(parent);
            projectile.MoveTo(target.Position + Vector3.UnitY, flightTime).With(Ease.Linear);
        }

        void Strike()
        {
            projectile.OrNull()?.SetActive(false);
            PowerShake();
            impact();
        }
    }

    /// <summary>The neighbours of the target, starting with the one on the attacker's right.</summary>
    static (RuntimeCard? First, RuntimeCard Target, RuntimeCard? Second)? Neighbours(
        PlayerInfo attacker, SceneObject target)
    {
        if (target.OrNull()?.Get<BoardCreature>() is not { card: { } card } creature || creature is PlayerAvatar)
            return null;
        var side = NetworkingUtils.GetLocalPlayer()?.viewID == attacker.photonID ? 1 : -1;
        var row = State.GetOppositePlayer(attacker.photonID)!.board.cards;
        return (row.Find(other => other.boardIndex == card.boardIndex + side), card,
            row.Find(other => other.boardIndex == card.boardIndex - side));
    }

    static SceneObject? ViewOf(PlayerInfo player, RuntimeCard card) =>
        (player.GetBoardCreature(card.instanceId) as BoardCreature).OrNull()?.Object;
}
