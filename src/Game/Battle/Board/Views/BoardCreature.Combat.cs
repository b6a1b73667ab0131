using Korvu.Audio;
using Korvu.Cam;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Gameplay;

// The attacks of a fighter.
public partial class BoardCreature
{
    /// <summary>Attacks with at least this damage shake the screen. Each point makes the shaking stronger.</summary>
    const int MinShakeDamage = 3;
    const float ShakePerPoint = 0.08f, MaxShake = 0.9f;

    /// <summary>How long both fighters pause when an attack hits, and how far the target is thrown back.</summary>
    const float HitPause = 0.07f, RecoilDistance = 0.42f;

    /// <summary>
    /// The distance between both fighters when an attack hits. It leaves space for the numbers and effects.
    /// </summary>
    const float AttackDistance = 1.05f;

    public virtual bool CardPlayable(bool checkEndTurnAction) => CardPlayable(GetTargets(), checkEndTurnAction);

    public virtual List<BoardCreature> GetTargets() => BoardTargets.GetAttackTargets(card);

    /// <summary>The reason why the fighter cannot attack at all, or null.</summary>
    protected virtual LocID? RefusalText
    {
        get
        {
            var reason = FindRefusalReason();
            return reason == RefusalReason.CannotActYet && card!.IsPermanentlyStunned
                ? LocIDs.EffectDescID_24 : reason?.ToText();
        }
    }

    RefusalReason? FindRefusalReason()
    {
        if (card is null)
            return RefusalReason.NoAttack;
        if (Rulebook.FindAttackRefusal(card) is { } reason)
            return reason;
        if (!CanStillAttack)
            return RefusalReason.CannotActYet;
        return GetTargets().Count == 0 ? RefusalReason.EagerCannotHitHero : null;
    }

    /// <summary>Whether the fighter has attacks left in this turn. An attack counts as soon as it starts.</summary>
    bool CanStillAttack => attacksTaken < Rulebook.GetMaxAttackCount(card);

    public virtual IEnumerator OnAttacked(CardAnimator.AttackedAnimation settings)
    {
        PlayFX("FX_Attack_Impact");
        Object.KillTweens();
        var startPosition = Object.LocalPosition;
        Object.ShakePosition(settings.shakeDuration, settings.shakeStrength, settings.shakeVibrato,
            settings.shakeRandomness, settings.shakeSnapping,
            settings.shakeFadeOut);
        Object.ScaleTo(Scale * new Vector3(1.12f, 1, 0.86f), 0.07f)
            .Then(() => Object.ScaleTo(Scale, 0.24f).WithEase(Ease.OutBack));
        yield return Wait.Seconds(settings.shakeDuration);
        if (this.IsAlive() && homePosition == default)
            Object.LocalPosition = startPosition;
    }

    public virtual IEnumerator OnAttacking(CardAnimator.AttackingAnimation settings, BoardCreature target,
        Action? onHit, Action? onComplete)
    {
        if (!this.IsAlive())
        {
            Log.Error("ERROR: OnAttacking in Board Creature 01 Transform was null");
            yield break;
        }
        Object.KillTweens();
        MoveToFront();
        var liftedPosition = Object.Position + new Vector3(0, settings.liftHeight, 0);
        Object.MoveTo(liftedPosition, settings.upTime).WithCurve(settings.moveUpCurve);
        // The fighter crouches before it jumps.
        Object.ScaleTo(Scale * new Vector3(1.12f, 1, 0.86f), settings.upTime);
        yield return Wait.Seconds(settings.upTime);
        if (!this.IsAlive() || !target.IsAlive())
        {
            Log.Error("ERROR: OnAttacking in Board Creature 02 _targetBoardCreature was null");
            if (this.IsAlive())
                MoveToRowLayer();
            yield break;
        }
        var direction = target.Object.Position - Object.Position;
        Object.MoveTo(target.Object.Position + new Vector3(0, 0.1f, 0) - Vector3.Normalize(direction) * AttackDistance,
            settings.moveThereTime).WithCurve(settings.moveThereCurve);
        Object.ScaleTo(Scale * new Vector3(0.92f, 1, 1.14f), settings.moveThereTime);
        // The fighter leans in the direction of its movement.
        Object.RotateTo(Angles.ToRotation(new(0, Math.Clamp(direction.X, -3, 3) * 5, 0)), settings.moveThereTime);
        yield return Wait.Seconds(settings.moveThereTime);
        CardAnimation.Attacked(target);
        target.ThrowBack(Vector3.Normalize(direction));
        ShowImpact(AttackStat?.effectiveValue ?? 0);
        PlayAttackSound();
        onHit?.Invoke();
        yield return Wait.Seconds(HitPause);
        if (!this.IsAlive())
        {
            Log.Error("ERROR: OnAttacking in Board Creature 03 Transform was null");
            yield break;
        }
        var moveBackTime = settings.moveBackTime - HitPause;
        Object.MoveTo(liftedPosition, moveBackTime).WithCurve(settings.moveBackCurve);
        Object.RotateTo(Quaternion.Identity, moveBackTime);
        Object.ScaleTo(Scale, moveBackTime * 0.6f);
        yield return Wait.Seconds(moveBackTime);
        if (this.IsAlive())
            MoveToRowLayer();
        onComplete?.Invoke();
    }

    /// <summary>Moves only the visible part of the fighter. The fighter keeps its position in the row.</summary>
    protected virtual void ThrowBack(Vector3 direction)
    {
        var body = cardRender.Object;
        body.MoveLocalTo(new(direction.X * RecoilDistance, 0, direction.Z * RecoilDistance), HitPause)
            .Then(() => body.MoveLocalTo(Vector3.Zero, 0.35f).WithEase(Ease.OutBack).WithDelay(HitPause));
    }

    /// <summary>The player's row is drawn in front of the opponent's, and all numbers in front of both.</summary>
    internal void MoveToRowLayer() =>
        SetDrawingOrder(ownerPlayer == State.currentPlayer ? DrawingOrder.PlayerRow
            : DrawingOrder.OpponentRow, DrawingOrder.FighterNumbers);

    /// <summary>The attacker is drawn in front of its target.</summary>
    void MoveToFront() => SetDrawingOrder(DrawingOrder.FighterNumbers + 1, DrawingOrder.FighterNumbers + 2);

    /// <summary>Without an order of their own, the numbers are drawn together with the fighter.</summary>
    internal void SetDrawingOrder(int order, int? numberOrder = null)
    {
        if (cardRender is null)
            return;
        cardRender.Canvas.SortingOrder = order;
        (cardRender.NumberCanvas.Enabled, cardRender.NumberCanvas.SortingOrder) =
            (numberOrder is not null, numberOrder ?? order);
    }

    protected bool CardPlayable(List<BoardCreature> targets, bool checkEndTurnAction) =>
        (card is null || ownerPlayer is { isActivePlayer: true } && Rulebook.FindAttackRefusal(card) is null)
        && CanStillAttack
        && !(checkEndTurnAction && GameplayActionQueue.endTurnEnumerator is not null)
        && targets.Count > 0;

    internal static void ShowImpact(int damage)
    {
        Environment.EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(damage);
        if (damage >= MinShakeDamage)
            Camera_Shake.Instance?.Play(0.22f, MathF.Min(damage * ShakePerPoint, MaxShake), 30, 60,
                snapping: false, fadeOut: true);
    }

    /// <summary>
    /// Performs an attack that the local player has added to the action queue. The rules apply it exactly once, even
    /// if the animation fails.
    /// </summary>
    IEnumerator ResolveCombat(TargetingArrow.TargetInfo target)
    {
        if (!this.IsAlive() || card is null)
        {
            Log.Info("BoardCreature is Null! 00001");
            yield break;
        }
        if (ownerPlayer != State.currentPlayer || ownerPlayer?.player is not Player owner
            || !CardPlayable(checkEndTurnAction: false))
            yield break;
        // Earlier actions in the queue may have killed, hidden or protected the target.
        if (Rulebook.FindAttackRefusal(State, card,
            target.selectedPlayer is null ? target.selectedCard?.card : null) is not null)
            yield break;
        if (target.selectedPlayer is { } hero)
            yield return AttackHero(owner, card, hero);
        else if (target.selectedCard is { card: { } attackedCard } fighter)
            yield return AttackFighter(owner, card, fighter, attackedCard);
        Screen.UpdateHighlightStates();
        if (this.IsAlive())
            CancelTargetingArrows();
    }

    IEnumerator AttackHero(Player owner, RuntimeCard attacker, PlayerAvatar hero)
    {
        attacksTaken++;
        EventManager.Fire(this, new Au_AttackWhoosh());
        MatchStep? step = null;
        yield return CardAnimation.Attacking(this, hero, Hit, null);
        Hit();
        yield return Wait.Seconds(GameplayService.cardAnimationSettings.Attacking.moveBackTime);

        void Hit()
        {
            if (step is not null)
                return;
            step = owner.SendFightPlayerMessage(attacker, TargetData.Hero(hero.playerInfo));
            owner.OnAttacking?.Invoke(this, hero);
            RaiseAttackEvent(attacker);
            step.Apply();
        }
    }

    IEnumerator AttackFighter(Player owner, RuntimeCard attacker, BoardCreature target, RuntimeCard attackedCard)
    {
        attacksTaken++;
        EventManager.Fire(this, new Au_AttackWhoosh());
        var step = owner.SendFightCreatureMessage(attacker, attackedCard);
        yield return CardAnimation.Attacking(this, target, () =>
        {
            RaiseAttackEvent(attacker);
            step.Apply();
            owner.OnAttacking?.Invoke(this, target);
        }, null);
        step.Apply();
    }

    /// <summary>Attacks on heroes and on fighters raise the same event.</summary>
    void RaiseAttackEvent(RuntimeCard attacker) =>
        EventManager.Fire(this, new Au_FightPlayer(attacker.attack.effectiveValue));

    protected void PlayAttackSound()
    {
        if (card is not null)
            World.Audio.Play($"Attack_{card.setId}_{card.cardId.id}");
    }
}
