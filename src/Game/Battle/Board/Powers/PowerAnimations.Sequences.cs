using Korvu.Audio;
using Korvu.Cam;
using Quorvell.Events;

namespace Korvu;

// One animation for each power. The number before each step is the delay after the previous step, in seconds.
public static partial class PowerAnimations
{
    public static Routine Power_DimensionalShift(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, SceneObject _targetPosition) => Play(
            (0, () => EmitOn("FX_Power_Portal", _targetPosition)),
            (0.1f, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Tail)),
            (0.233333f, ShakeCamera),
            (0.2f, ActivatePower));

    public static Routine Power_SmokeBomb(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) =>
        Shoot(_attackingplayer, "FX_Power_SmokeBomb_Projectile", mouthOffset: Vector3.Zero, size: 0.4f,
            KorvuAnimationType.Attack_Paw, flightTime: 0.23333f, _targetPosition,
            showImpact: () => EmitOn("FX_Power_Smoke", _targetPosition), finalDelay: 0, ActivatePower);

    public static Routine Power_UnleashHell(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        var enemyHero = (PlayerAvatar)State.GetOppositePlayer(_attackingplayer.photonID)!.avatar!;
        return Shoot(_attackingplayer, "FX_Power_PurpleFireball", mouthOffset: null, size: 1.3f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.23333f, enemyHero.Object, showImpact: () =>
            {
                if (!enemyHero.IsAlive())
                    return;
                EmitAt("FX_Power_PurpleFireball_Impact", enemyHero.Object.Position);
                enemyHero.PlayAnimation(KorvuAnimationType.HardHit, 0);
            }, finalDelay: 0, ActivatePower);
    }

    public static Routine Power_AncientInstincts(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            EmitOn("FX_Buff_Kavomari", GetHeroObject(_attackingplayer));
            _attackingplayer.Animate(KorvuAnimationType.Attack_Howl);
            yield return null;
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_FastDevelopment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0.1f, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Howl)),
            (0, () => EmitOn("FX_Card_Trigger_Buff", _targetPosition)),
            (0.4f, ActivatePower));

    public static Routine Power_LickingWounds(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 3)),
            (0.1f, () => EmitOn("FX_Spell_Heal", GetHeroObject(_attackingplayer))),
            (0.1f, ActivatePower));

    public static Routine Power_Coaching(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.1f, ActivatePower));

    public static Routine Power_InsiderTrading(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 1)),
            (0.233333f, ActivatePower));

    public static Routine Power_RoughSeas(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        return Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Tail)),
            (0.233333f, ShowWave),
            (0.6f, Splash),
            (0.1f, ActivatePower));

        void ShowWave() =>
            EmitAt("FX_Power_Wave", GameplayService.gameplayUIManager!.BoardCenter with { Y = 0.46f },
                _attackingplayer == State.currentPlayer ? Quaternion.Identity
                    : Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));

        void Splash()
        {
            var opponent = State.GetOppositePlayer(_attackingplayer.photonID)!;
            foreach (var creature in opponent.BoardCards.OfType<BoardCreature>())
                if (creature.IsAlive())
                    EmitOn("FX_Power_WaterSplash", creature.Object);
            Camera_Shake.Instance?.Play(0.3f, 0.5f, 10, 80, snapping: false, fadeOut: true);
        }
    }

    public static Routine Power_SwiftHealing(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 3)),
            (0.8f, () => EmitOn("FX_Spell_Heal", _targetPosition)),
            (0.1f, ActivatePower));

    public static Routine Power_RelaxingMoment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.4f, ActivatePower));

    public static Routine Power_KatanaSlice(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Animate(KorvuAnimationType.Attack_Bite);
            yield return Wait.Seconds(0.5f);
            if (_targetPosition.IsAlive())
            {
                EmitAt("FX_Power_KatanaSlice_SpawnSlash", _targetPosition.Position);
                EmitAt("FX_Power_KatanaSlice_SwordAnim", _targetPosition.Position);
            }
            yield return Wait.Seconds(0.6f);
            var opponent = State.GetOppositePlayer(_attackingplayer.photonID)!;
            var targets = GetTargetWithNeighbours(_attackingplayer, _targetPosition) is { } row
                ? new[] { row.Left, row.Target, row.Right } : [];
            foreach (var card in targets)
            {
                if (card is null || card.HasKeyword(CardPassivesEnum.Block) || card.HasKeyword(CardPassivesEnum.Tough)
                    || card.HasKeyword(CardPassivesEnum.Redirect) || card.HasKeyword(CardPassivesEnum.Unbreakable))
                    continue;
                if (GetViewObject(opponent, card) is { } view)
                    EmitOn("FX_Power_KatanaSlice_Impact", view);
                yield return Wait.Seconds(0.2f);
            }
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_CyberneticBoost(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Bite)),
            (0.7f, ActivatePower));

    public static Routine Power_QuickStudy(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.6f, () => EmitOn("FX_Card_Trigger_Buff", _targetPosition)),
            (0.6f, ActivatePower));

    public static Routine Power_Lasso(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Paw)),
            (0.6f, () => EmitOn("FX_Card_Trigger_Debuff", _targetPosition)),
            (0.4f, ActivatePower));

    public static Routine Power_Slapstick(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.6f, () => EmitOn("FX_Card_Trigger_Buff", _targetPosition)),
            (0.6f, () => _attackingplayer.Animate(KorvuAnimationType.HardHit)),
            (0, () => EmitOn("FX_Attack_Impact", GetHeroObject(_attackingplayer))),
            (0, ActivatePower));

    public static Routine Power_ButlerService(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Sitting)),
            (0.5f, () => EmitOn("FX_Debuff_Kavomari", GetHeroObject(_attackingplayer))),
            (0.5f, () => _attackingplayer.Animate(KorvuAnimationType.Idle)),
            (0, ActivatePower));

    public static Routine Power_FireBall(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        EventManager.Fire(_attackingplayer.player, new Au_FireBallActivate());
        return Shoot(_attackingplayer, "FX_Power_Fireball", mouthOffset: new(-0.25f, 0, 0), size: 0.4f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.23333f, _targetPosition, showImpact: () =>
            {
                if (!_targetPosition.IsAlive())
                    return;
                EmitAt("FX_Power_Fireball_Impact", _targetPosition.Position);
                _targetPosition.Get<PlayerAvatar>()?.PlayAnimation(KorvuAnimationType.HardHit, 0);
            }, finalDelay: 0, ActivatePower);
    }

    public static Routine Power_StandGuard(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Bark)),
            (0.3333333f, () => EmitOn("FX_Card_Ability_Guardian", _targetPosition, new(0, 0.1f, 0))),
            (0.1f, ActivatePower));

    public static Routine Power_FrostfireBlast(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) =>
        Shoot(_attackingplayer, "FX_Spell_FrostFireball", mouthOffset: null, size: 1.5f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.3f, _targetPosition, showImpact: () =>
            {
                EmitOn("FX_Freeze_Impact", _targetPosition);
                if (GetTargetWithNeighbours(_attackingplayer, _targetPosition) is { } row)
                    foreach (var card in new[] { row.Left, row.Right })
                        if (card is not null
                            && GetViewObject(State.GetOppositePlayer(_attackingplayer.photonID)!, card) is { } view)
                            EmitAt("FX_Freeze_Nova", _targetPosition.Position)?.LookAt(view.Position);
            }, finalDelay: 0.4f, ActivatePower);

    public static Routine Power_LifeoftheParty(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Sitting)),
            (1.2f, () => _attackingplayer.Animate(KorvuAnimationType.Idle)),
            (0, ActivatePower));
}
