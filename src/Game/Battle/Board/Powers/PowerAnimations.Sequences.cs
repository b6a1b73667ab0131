/*
 * Plays the animations and effects of the powers, one method for each power.
 * ActivatePowerAnimation picks the method by the power's ID and passes it the caster, the target
 * and an action that applies the power. Most methods list timed steps for Play, projectiles go
 * through Shoot, and the rest run an iterator of their own. Each sequence invokes the action as
 * its last step, so the power takes effect once its picture has been shown. Objects can be
 * destroyed during the pauses, which is why later steps check them again.
 */
using Korvu.Audio;
using Korvu.Cam;
using Quorvell.Events;

namespace Korvu;

// In calls of Play, the number before each action is the pause before it, in seconds.
public static partial class PowerAnimations
{
    /// <summary>
    /// The pauses add up: the portal opens at once, the tail swings at 0.1 s, the camera shakes at
    /// about 0.33 s and the power is applied at about 0.53 s.
    /// </summary>
    public static Routine Power_DimensionalShift(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, SceneObject _targetPosition) => Play(
            (0, () => EmitAtObject("FX_Power_Portal", _targetPosition)),
            (0.1f, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Tail)),
            (0.233333f, ShakeCamera),
            (0.2f, ActivatePower));

    /// <summary>
    /// The projectile waits 0.1 s, grows for about 0.23 s and flies for as long again, so it hits
    /// at about 0.57 s. With no delay after the hit, the power is applied in that same step, after
    /// the smoke.
    /// </summary>
    public static Routine Power_SmokeBomb(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) =>
        Shoot(_attackingplayer, "FX_Power_SmokeBomb_Projectile", followsMouthWhileGrowing: true, scale: 0.4f,
            KorvuAnimationType.Attack_Paw, flightTime: 0.23333f, _targetPosition,
            showImpact: () => EmitAtObject("FX_Power_Smoke", _targetPosition), delayAfterHit: 0, ActivatePower);

    /// <summary>
    /// The fireball flies to the opposing hero whatever target is passed in.
    /// </summary>
    public static Routine Power_UnleashHell(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        var enemyKorvu = (PlayerAvatar)State.GetOppositePlayer(_attackingplayer.photonID)!.avatar!;
        return Shoot(_attackingplayer, "FX_Power_PurpleFireball", followsMouthWhileGrowing: false, scale: 1.3f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.23333f, enemyKorvu.Object, showImpact: () =>
            {
                // The avatar may be destroyed while the fireball is in flight. Only the impact is
                // left out then, because Shoot applies the power in a separate step.
                if (!enemyKorvu.IsAlive())
                    return;
                EmitAt("FX_Power_PurpleFireball_Impact", enemyKorvu.Object.Position);
                enemyKorvu.PlayAnimation(KorvuAnimationType.HardHit, variant: 0);
            }, delayAfterHit: 0, ActivatePower);
    }

    public static Routine Power_AncientInstincts(PlayerInfo _attackingplayer, RuntimePower _power,
        Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            EmitAtObject("FX_Buff_Kavomari", GetKorvuObject(_attackingplayer));
            _attackingplayer.Animate(KorvuAnimationType.Attack_Howl);
            // Control is given up once here, so that the howl and the effect have started before
            // the power is applied.
            yield return null;
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_FastDevelopment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0.1f, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Howl)),
            (0, () => EmitAtObject("FX_Card_Trigger_Buff", _targetPosition)),
            (0.4f, ActivatePower));

    public static Routine Power_LickingWounds(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 3)),
            (0.1f, () => EmitAtObject("FX_Spell_Heal", GetKorvuObject(_attackingplayer))),
            (0.1f, ActivatePower));

    public static Routine Power_Coaching(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.1f, ActivatePower));

    public static Routine Power_InsiderTrading(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 1)),
            (0.233333f, ActivatePower));

    /// <summary>
    /// The wave starts at about 0.23 s, the splashes come 0.6 s later, and the power is applied at
    /// about 0.93 s.
    /// </summary>
    public static Routine Power_RoughSeas(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        return Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Tail)),
            (0.233333f, ShowWave),
            (0.6f, Splash),
            (0.1f, ActivatePower));

        void ShowWave()
        {
            // The wave of an opponent is turned half a circle around the vertical axis, so that
            // the waves of the two sides face opposite ways.
            var isOpponentsPower = _attackingplayer != State.currentPlayer;
            EmitAt("FX_Power_Wave", GameplayService.gameplayUIManager!.BoardCenter with { Y = 0.46f },
                isOpponentsPower ? Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI) : Quaternion.Identity);
        }

        void Splash()
        {
            // The board is read when the splashes are due, not at the start, so fighters that have
            // left it during the wave get none.
            var attackedPlayer = State.GetOppositePlayer(_attackingplayer.photonID)!;
            foreach (var fighter in attackedPlayer.BoardCards.OfType<BoardCreature>())
                if (fighter.IsAlive())
                    EmitAtObject("FX_Power_WaterSplash", fighter.Object);
            Camera_Shake.Instance?.Play(
                duration: 0.3f, strength: 0.5f, vibrato: 10, randomness: 80, snapping: false, fadeOut: true);
        }
    }

    public static Routine Power_SwiftHealing(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 3)),
            (0.8f, () => EmitAtObject("FX_Spell_Heal", _targetPosition)),
            (0.1f, ActivatePower));

    public static Routine Power_RelaxingMoment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.4f, ActivatePower));

    /// <summary>
    /// The slash comes at 0.5 s and the impacts begin at 1.1 s, running from the left neighbour
    /// over the target to the right one. Each card that is hit adds 0.2 s, so the power is applied
    /// at 1.7 s after three hits and at 1.1 s after none.
    /// </summary>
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
            // The neighbours are looked up after the pauses, so they match the row as it stands
            // now. A hero or a destroyed target gives an empty list, and the power is applied
            // without impacts.
            var targets = GetTargetWithNeighbours(_attackingplayer, _targetPosition) is { } found
                ? new[] { found.Left, found.Target, found.Right } : [];
            foreach (var card in targets)
            {
                // A missing neighbour and a card with one of these keywords are passed over with
                // neither impact nor pause. This decides only the picture; what happens to the
                // cards is left to ActivatePower.
                if (card is null || card.HasKeyword(CardPassivesEnum.Block) || card.HasKeyword(CardPassivesEnum.Tough)
                    || card.HasKeyword(CardPassivesEnum.Redirect) || card.HasKeyword(CardPassivesEnum.Unbreakable))
                    continue;
                if (GetFighterObject(opponent, card) is { } fighter)
                    EmitAtObject("FX_Power_KatanaSlice_Impact", fighter);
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
            (0.6f, () => EmitAtObject("FX_Card_Trigger_Buff", _targetPosition)),
            (0.6f, ActivatePower));

    public static Routine Power_Lasso(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Paw)),
            (0.6f, () => EmitAtObject("FX_Card_Trigger_Debuff", _targetPosition)),
            (0.4f, ActivatePower));

    /// <summary>
    /// The target gets its buff at 0.6 s. At 1.2 s the hero is hit, and the two zero pauses put the
    /// impact and the power into that same step.
    /// </summary>
    public static Routine Power_Slapstick(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.AnimateIdle(variant: 2)),
            (0.6f, () => EmitAtObject("FX_Card_Trigger_Buff", _targetPosition)),
            (0.6f, () => _attackingplayer.Animate(KorvuAnimationType.HardHit)),
            (0, () => EmitAtObject("FX_Attack_Impact", GetKorvuObject(_attackingplayer))),
            (0, ActivatePower));

    /// <summary>
    /// No other step ends the sitting pose, so Idle has to be played before the power is applied at
    /// 1 s.
    /// </summary>
    public static Routine Power_ButlerService(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Sitting)),
            (0.5f, () => EmitAtObject("FX_Debuff_Kavomari", GetKorvuObject(_attackingplayer))),
            (0.5f, () => _attackingplayer.Animate(KorvuAnimationType.Idle)),
            (0, ActivatePower));

    public static Routine Power_FireBall(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition)
    {
        EventManager.Fire(_attackingplayer.player, new Au_FireBallActivate());
        // The offset is in the mouth's own space and counts only because the fireball follows the
        // mouth while it grows; Shoot ignores it otherwise.
        return Shoot(_attackingplayer, "FX_Power_Fireball", followsMouthWhileGrowing: true, scale: 0.4f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.23333f, _targetPosition, showImpact: () =>
            {
                if (!_targetPosition.IsAlive())
                    return;
                EmitAt("FX_Power_Fireball_Impact", _targetPosition.Position);
                // A hero also flinches, while a creature has no PlayerAvatar and gets the
                // explosion alone.
                _targetPosition.Get<PlayerAvatar>()?.PlayAnimation(KorvuAnimationType.HardHit, variant: 0);
            }, delayAfterHit: 0, ActivatePower, offsetFromMouth: new(-0.25f, 0, 0));
    }

    public static Routine Power_StandGuard(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Attack_Bark)),
            (0.3333333f, () => EmitAtObject("FX_Card_Ability_Guardian", _targetPosition, new(0, 0.1f, 0))),
            (0.1f, ActivatePower));

    /// <summary>
    /// The hit comes at about 0.63 s, and the delay of 0.4 s keeps the power back until about 1.03
    /// s, so the frost is seen first.
    /// </summary>
    public static Routine Power_FrostfireBlast(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) =>
        Shoot(_attackingplayer, "FX_Spell_FrostFireball", followsMouthWhileGrowing: false, scale: 1.5f,
            KorvuAnimationType.Attack_Bark, flightTime: 0.3f, _targetPosition, showImpact: () =>
            {
                EmitAtObject("FX_Freeze_Impact", _targetPosition);
                var opponent = State.GetOppositePlayer(_attackingplayer.photonID)!;
                // A hero has no neighbours and gets the impact alone. A result also proves that
                // the target still exists, so its position can be read for the novas, which are
                // turned towards the neighbours.
                if (GetTargetWithNeighbours(_attackingplayer, _targetPosition) is { } found)
                    foreach (var card in new[] { found.Left, found.Right })
                        if (card is not null && GetFighterObject(opponent, card) is { } fighter)
                            EmitAt("FX_Freeze_Nova", _targetPosition.Position)?.LookAt(fighter.Position);
            }, delayAfterHit: 0.4f, ActivatePower);

    public static Routine Power_LifeoftheParty(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower,
        SceneObject _targetPosition) => Play(
            (0, () => _attackingplayer.Animate(KorvuAnimationType.Sitting)),
            (1.2f, () => _attackingplayer.Animate(KorvuAnimationType.Idle)),
            (0, ActivatePower));
}
