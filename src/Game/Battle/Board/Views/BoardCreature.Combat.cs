using Korvu.Audio;
using Korvu.Cam;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Gameplay;

public partial class BoardCreature
{
    const int NeverAttacksAgainTextId = LocIDs.EffectDescID_24;
    const int MinDamageForShake = 3;
    const float ShakeStrengthPerDamage = 0.08f, MaxShakeStrength = 0.9f;
    const float HitPauseSeconds = 0.07f, DistanceToTargetAtHit = 1.05f, ThrowBackDistance = 0.42f;

    public virtual bool CardPlayable(bool checkEndTurnAction) => CardPlayable(GetTargets(), checkEndTurnAction);

    public virtual List<BoardCreature> GetTargets() => BoardTargets.GetAttackTargets(card);

    protected virtual LocID? RefusalTextId
    {
        get
        {
            var reason = FindRefusalReason();
            return reason == RefusalReason.CannotActThisTurn && card!.IsPermanentlyStunned
                ? NeverAttacksAgainTextId : reason?.ToTextId();
        }
    }

    RefusalReason? FindRefusalReason()
    {
        // A hero without a weapon has no card.
        if (card is null)
            return RefusalReason.ZeroAttack;
        if (Rulebook.FindAttackRefusal(card) is { } reason)
            return reason;
        if (!HasAttacksLeft)
            return RefusalReason.CannotActThisTurn;
        // Only a fighter with Eager may find nothing to attack. All others can attack the hero or a Guardian.
        return GetTargets().Count == 0 ? RefusalReason.EagerCannotHitHero : null;
    }

    bool HasAttacksLeft => attacksTaken < Rulebook.GetMaxAttackCount(card);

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
        BringToFront();
        var liftedPosition = Object.Position + new Vector3(0, settings.liftHeight, 0);
        Object.MoveTo(liftedPosition, settings.upTime).WithCurve(settings.moveUpCurve);
        var crouchedScale = Scale * new Vector3(1.12f, 1, 0.86f);
        Object.ScaleTo(crouchedScale, settings.upTime);
        yield return Wait.Seconds(settings.upTime);
        if (!this.IsAlive() || !target.IsAlive())
        {
            Log.Error("ERROR: OnAttacking in Board Creature 02 _targetBoardCreature was null");
            if (this.IsAlive())
                ResetDrawingOrder();
            yield break;
        }
        var offsetToTarget = target.Object.Position - Object.Position;
        var direction = Vector3.Normalize(offsetToTarget);
        Object.MoveTo(target.Object.Position + new Vector3(0, 0.1f, 0) - direction * DistanceToTargetAtHit,
            settings.moveThereTime).WithCurve(settings.moveThereCurve);
        var stretchedScale = Scale * new Vector3(0.92f, 1, 1.14f);
        Object.ScaleTo(stretchedScale, settings.moveThereTime);
        var leaningRotation = Angles.ToRotation(new(0, Math.Clamp(offsetToTarget.X, -3, 3) * 5, 0));
        Object.RotateTo(leaningRotation, settings.moveThereTime);
        yield return Wait.Seconds(settings.moveThereTime);
        CardAnimation.Attacked(target);
        target.ThrowBack(direction);
        ShakeCameraAndCheer(AttackStat?.effectiveValue ?? 0);
        PlayHitSoundOfCard();
        onHit?.Invoke();
        yield return Wait.Seconds(HitPauseSeconds);
        if (!this.IsAlive())
        {
            Log.Error("ERROR: OnAttacking in Board Creature 03 Transform was null");
            yield break;
        }
        var moveBackTime = settings.moveBackTime - HitPauseSeconds;
        Object.MoveTo(liftedPosition, moveBackTime).WithCurve(settings.moveBackCurve);
        Object.RotateTo(Quaternion.Identity, moveBackTime);
        Object.ScaleTo(Scale, moveBackTime * 0.6f);
        yield return Wait.Seconds(moveBackTime);
        if (this.IsAlive())
            ResetDrawingOrder();
        onComplete?.Invoke();
    }

    protected virtual void ThrowBack(Vector3 direction)
    {
        var body = cardRender.Object;
        body.MoveLocalTo(new(direction.X * ThrowBackDistance, 0, direction.Z * ThrowBackDistance), HitPauseSeconds)
            .Then(() => body.MoveLocalTo(Vector3.Zero, 0.35f).WithEase(Ease.OutBack).WithDelay(HitPauseSeconds));
    }

    internal void ResetDrawingOrder() =>
        SetDrawingOrder(ownerPlayer == State.currentPlayer ? DrawingOrder.PlayerRow
            : DrawingOrder.OpponentRow, drawingOrderOfNumbers: DrawingOrder.FighterNumbers);

    void BringToFront() =>
        SetDrawingOrder(DrawingOrder.FighterNumbers + 1, drawingOrderOfNumbers: DrawingOrder.FighterNumbers + 2);

    internal void SetDrawingOrder(int order, int? drawingOrderOfNumbers = null)
    {
        if (cardRender is null)
            return;
        cardRender.Canvas.SortingOrder = order;
        var drawsNumbersSeparately = drawingOrderOfNumbers is not null;
        (cardRender.NumbersCanvas.Enabled, cardRender.NumbersCanvas.SortingOrder) =
            (drawsNumbersSeparately, drawingOrderOfNumbers ?? order);
    }

    protected bool CardPlayable(List<BoardCreature> targets, bool checkEndTurnAction) =>
        (card is null || ownerPlayer is { isActivePlayer: true } && Rulebook.FindAttackRefusal(card) is null)
        && HasAttacksLeft
        && !(checkEndTurnAction && GameplayActionQueue.endTurnEnumerator is not null)
        && targets.Count > 0;

    internal static void ShakeCameraAndCheer(int damage)
    {
        Environment.EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(damage);
        if (damage >= MinDamageForShake)
            Camera_Shake.Instance?.Play(duration: 0.22f,
                strength: MathF.Min(damage * ShakeStrengthPerDamage, MaxShakeStrength), vibrato: 30, randomness: 60,
                snapping: false, fadeOut: true);
    }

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
        // Earlier actions in the action queue may have killed, hidden or protected the target.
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
        yield return CardAnimation.Attacking(this, hero, Hit, _onCompleteCallback: null);
        // An interrupted animation has not called Hit.
        Hit();
        yield return Wait.Seconds(GameplayService.cardAnimationSettings.Attacking.moveBackTime);

        void Hit()
        {
            if (step is not null)
                return;
            step = owner.SendFightPlayerMessage(attacker, TargetData.Hero(hero.playerInfo));
            owner.OnAttacking?.Invoke(this, hero);
            PlayDamageSound(attacker);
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
            PlayDamageSound(attacker);
            step.Apply();
            owner.OnAttacking?.Invoke(this, target);
        }, _onCompleteCallback: null);
        // An interrupted animation has not applied the step.
        step.Apply();
    }

    /// <summary><see cref="Au_FightPlayer"/> is also the sound of attacks on fighters.</summary>
    void PlayDamageSound(RuntimeCard attacker) =>
        EventManager.Fire(this, new Au_FightPlayer(attacker.attack.effectiveValue));

    protected void PlayHitSoundOfCard()
    {
        if (card is not null)
            World.Audio.Play($"Attack_{card.setId}_{card.cardId.id}");
    }
}
