using Korvu.Audio;
using Korvu.Cam;
using Korvu.Game.Creatures;
using Quorvell.Events;

namespace Korvu;

// The sequences, in the order of the powers.
public static partial class PowerAnimations
{
    public static Routine Power_DimensionalShift(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            EmitAt("FX_Power_Portal", _targetPosition);
            yield return Wait.Seconds(0.1f);
            _attackingplayer.Act(KorvuAnimationType.Attack_Tail);
            yield return Wait.Seconds(0.233333f);
            PowerShake();
            yield return Wait.Seconds(0.2f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_SmokeBomb(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            yield return Shoot(_attackingplayer, "FX_Power_SmokeBomb_Projectile", Vector3.Zero, 0.4f, KorvuAnimationType.Attack_Paw, 0.23333f, _targetPosition);
            EmitAt("FX_Power_Smoke", _targetPosition);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_UnleashHell(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            var victim = (PlayerAvatar)State.GetOppositePlayer(_attackingplayer.photonID)!.avatar!;
            yield return Shoot(_attackingplayer, "FX_Power_PurpleFireball", null, 1.3f, KorvuAnimationType.Attack_Bark, 0.23333f, victim.Object);
            if (victim.IsAlive())
            {
                Emit("FX_Power_PurpleFireball_Impact", victim.Object.Position);
                victim.Act(KorvuAnimationType.HardHit, 0);
            }
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_AncientInstincts(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            EmitAt("FX_Buff_Kavomari", SeatOf(_attackingplayer));
            _attackingplayer.Act(KorvuAnimationType.Attack_Howl);
            yield return null;
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_FastDevelopment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(0.1f);
            _attackingplayer.Act(KorvuAnimationType.Attack_Howl);
            EmitAt("FX_Card_Trigger_Buff", _targetPosition);
            yield return Wait.Seconds(0.4f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_LickingWounds(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Idle(3);
            yield return Wait.Seconds(0.1f);
            EmitAt("FX_Spell_Heal", SeatOf(_attackingplayer));
            yield return Wait.Seconds(0.1f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_Coaching(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition) =>
        Run(Rest(_attackingplayer, 2, 0.1f, ActivatePower));

    public static Routine Power_InsiderTrading(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition) =>
        Run(Rest(_attackingplayer, 1, 0.233333f, ActivatePower));

    public static Routine Power_RoughSeas(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Attack_Tail);
            yield return Wait.Seconds(0.233333f);
            var isOurs = _attackingplayer == State.currentPlayer;
            Emit("FX_Power_Wave", GameplayService.gameplayUIManager!.BoardMiddle with { Y = 0.46f }, isOurs ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
            yield return Wait.Seconds(0.6f);
            foreach (var creature in State.GetOppositePlayer(_attackingplayer.photonID)!.BoardCards.OfType<BoardCreature>())
                if (creature.IsAlive())
                    EmitAt("FX_Power_WaterSplash", creature.Object);
            Camera_Shake.Instance?.Play(0.3f, 0.5f, 10, 80, snapping: false, fadeOut: true);
            yield return Wait.Seconds(0.1f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_SwiftHealing(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Idle(3);
            yield return Wait.Seconds(0.8f);
            EmitAt("FX_Spell_Heal", _targetPosition);
            yield return Wait.Seconds(0.1f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_RelaxingMoment(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition) =>
        Run(Rest(_attackingplayer, 2, 0.4f, ActivatePower));

    public static Routine Power_KatanaSlice(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Attack_Bite);
            yield return Wait.Seconds(0.5f);
            if (_targetPosition.IsAlive())
            {
                Emit("FX_Power_KatanaSlice_SpawnSlash", _targetPosition.Position);
                Emit("FX_Power_KatanaSlice_SwordAnim", _targetPosition.Position);
            }
            yield return Wait.Seconds(0.6f);
            var victim = State.GetOppositePlayer(_attackingplayer.photonID)!;
            var struck = Neighbours(_attackingplayer, _targetPosition) is { } row ? new[] { row.First, row.Target, row.Second } : [];
            foreach (var card in struck)
            {
                if (card is null || card.HasKeyword(CardPassivesEnum.Block) || card.HasKeyword(CardPassivesEnum.Tough)
                    || card.HasKeyword(CardPassivesEnum.Redirect) || card.HasKeyword(CardPassivesEnum.Unbreakable))
                    continue;
                if (ViewOf(victim, card) is { } view)
                    EmitAt("FX_Power_KatanaSlice_Impact", view);
                yield return Wait.Seconds(0.2f);
            }
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_CyberneticBoost(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Attack_Bite);
            yield return Wait.Seconds(0.7f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_QuickStudy(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Idle(2);
            yield return Wait.Seconds(0.6f);
            EmitAt("FX_Card_Trigger_Buff", _targetPosition);
            yield return Wait.Seconds(0.6f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_Lasso(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Attack_Paw);
            yield return Wait.Seconds(0.6f);
            EmitAt("FX_Card_Trigger_Debuff", _targetPosition);
            yield return Wait.Seconds(0.4f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_Slapstick(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Idle(2);
            yield return Wait.Seconds(0.6f);
            EmitAt("FX_Card_Trigger_Buff", _targetPosition);
            yield return Wait.Seconds(0.6f);
            _attackingplayer.Act(KorvuAnimationType.HardHit);
            EmitAt("FX_Attack_Impact", SeatOf(_attackingplayer));
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_ButlerService(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Sitting);
            yield return Wait.Seconds(0.5f);
            EmitAt("FX_Debuff_Kavomari", SeatOf(_attackingplayer));
            yield return Wait.Seconds(0.5f);
            _attackingplayer.Act(KorvuAnimationType.Idle);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_FireBall(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            EventManager.Fire(_attackingplayer.player, new Au_FireBallActivate());
            yield return Shoot(_attackingplayer, "FX_Power_Fireball", new(-0.25f, 0, 0), 0.4f, KorvuAnimationType.Attack_Bark, 0.23333f, _targetPosition);
            if (_targetPosition.IsAlive())
            {
                Emit("FX_Power_Fireball_Impact", _targetPosition.Position);
                _targetPosition.Get<KorvuController>()?.korvuAnimationController.PlayAnimation(KorvuAnimationType.HardHit, 0, true);
            }
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_StandGuard(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Attack_Bark);
            yield return Wait.Seconds(0.3333333f);
            EmitAt("FX_Card_Ability_Guardian", _targetPosition, new(0, 0.1f, 0));
            yield return Wait.Seconds(0.1f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_FrostfireBlast(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            yield return Shoot(_attackingplayer, "FX_Spell_FrostFireball", null, 1.5f, KorvuAnimationType.Attack_Bark, 0.3f, _targetPosition);
            EmitAt("FX_Freeze_Impact", _targetPosition);
            if (Neighbours(_attackingplayer, _targetPosition) is { } row)
                foreach (var card in new[] { row.First, row.Second })
                    if (card is not null && ViewOf(State.GetOppositePlayer(_attackingplayer.photonID)!, card) is { } view)
                        Emit("FX_Freeze_Nova", _targetPosition.Position)?.LookAt(view.Position);
            yield return Wait.Seconds(0.4f);
            ActivatePower?.Invoke();
        }
    }

    public static Routine Power_LifeoftheParty(PlayerInfo _attackingplayer, RuntimePower _power, Action? ActivatePower, SceneObject _targetPosition)
    {
        return Run(Steps());

        IEnumerator Steps()
        {
            _attackingplayer.Act(KorvuAnimationType.Sitting);
            yield return Wait.Seconds(1.2f);
            _attackingplayer.Act(KorvuAnimationType.Idle);
            ActivatePower?.Invoke();
        }
    }

    static IEnumerator Rest(PlayerInfo attacker, int variant, float seconds, Action? activatePower)
    {
        attacker.Idle(variant);
        yield return Wait.Seconds(seconds);
        activatePower?.Invoke();
    }
}
