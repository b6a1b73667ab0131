using Korvu.Engine.Tweens;
using Korvu.FX;
using Korvu.Game.Creatures;

namespace Korvu.Gameplay;

/// <summary>A player's Korvu beside the board. Its <c>card</c> is a weapon, or null.</summary>
public sealed class PlayerAvatar : BoardCreature
{
    const float ProjectileDelay = 0.65f, ProjectileFlightTime = 0.4f;

    public KorvuController korvuController = null!;
    public SceneObject? highlightFX;
    public PlayerInfo playerInfo = null!;

    public bool IsBottom;

    public int index => IsBottom ? 0 : 1;

    public void SetPlayerData(PlayerInfo info)
    {
        ownerPlayer = playerInfo = info;
        var weapons = info.weapons;
        weapons.onCardAdded += OnWeaponCard;
        weapons.onCardRemoved += RemoveWeaponCard;
        UpdateStatText();
    }

    public void UpdateStatText()
    {
        var attack = card?.namedStats.GetOrNull(CardStatsEnum.Attack)?.effectiveValue ?? 0;
        var durability = card?.namedStats.GetOrNull(CardStatsEnum.Life)?.effectiveValue ?? 0;
        if (IsBottom)
            Screen.SetPlayerWeaponData(card is not null, attack, durability);
        else
            Screen.SetOpponentWeaponData(card is not null, attack, durability);
        GameplayService.gameplayUIManager?.UpdateHighlightStatesAtFrameEnd();
    }

    /// <summary>
    /// Replaces the old weapon, if any. If the old weapon lasts only one turn, its Attack is added to the new weapon.
    /// </summary>
    public void OnWeaponCard(RuntimeCard newWeapon)
    {
        var inheritedBaseAttack = 0;
        StatModifier[] inheritedModifiers = [];
        if (card is { } oldWeapon)
        {
            SetStatSubscription(oldWeapon, isSubscribed: false);
            if (oldWeapon.weapon_isTurnBuff && oldWeapon.namedStats.GetOrNull(CardStatsEnum.Attack) is { } oldAttack)
            {
                inheritedBaseAttack = oldAttack.baseValue;
                inheritedModifiers = [.. oldAttack.modifiers.Values.ToArray()
                    .Select(modifier => new StatModifier(modifier.value, modifier.duration, modifier.delay,
                        fromAura: false))];
            }
        }
        card = newWeapon;
        SetStatSubscription(newWeapon, isSubscribed: true);
        if (newWeapon.namedStats.GetOrNull(CardStatsEnum.Attack) is { } attack)
        {
            foreach (var modifier in inheritedModifiers)
                attack.AddModifier(modifier, invokeUpdate: false);
            if (inheritedBaseAttack > 0)
                attack.baseValueNoNotifiy += inheritedBaseAttack;
        }
        UpdateStatText();
    }

    public void RemoveWeaponCard(RuntimeCard weapon)
    {
        if (card?.instanceId != weapon.instanceId)
            return;
        SetStatSubscription(card, isSubscribed: false);
        card = null;
        UpdateStatText();
    }

    public KorvuController GetKorvuController() => korvuController;

    public void OnGameStart()
    {
        Object.SetActive(true);
        korvuController.Object.SetActive(true);
        PlayAnimation(KorvuAnimationType.PreBattleTransition,
            IsBottom ? Screen.playerStartingPose : Screen.opponentStartingPose);
    }

    public override List<BoardCreature> GetTargets() => card is null ? [] : base.GetTargets();

    public override void PopulateWithInfo(RuntimeCard newCard) { }

    public override void OnStartTurn()
    {
        if (playerInfo is not null)
            attacksTaken = 0;
    }

    public override void OnEndTurn()
    {
        base.OnEndTurn();
        UpdateStatText();
    }

    public override void SetHighlightingEnabled(bool enabled)
    {
        if (IsBottom)
            highlightFX?.SetActive(enabled);
    }

    public override void SelectTarget(TargetingArrow arrow) => arrow.OnPlayerSelected(this);

    public override void UnSelectTarget(TargetingArrow arrow) => arrow.OnPlayerUnselected(this);

    public override bool FTUEBlockTargeting() => Screen.ftueBlockAttackingWithWeapon;

    public override IEnumerator OnAttacked(CardAnimator.AttackedAnimation settings)
    {
        FXService.Instance?.EmitFX("FX_Attack_Impact", Center, _transform: null, _rotation: null, _aliveTime: -1);
        PlayAnimation(KorvuAnimationType.SoftHit, variant: 0);
        yield return null;
    }

    public override IEnumerator OnAttacking(CardAnimator.AttackingAnimation settings, BoardCreature target,
        Action? onHit, Action? onComplete)
    {
        Object.KillTweens();
        PlayAnimation(KorvuAnimationType.Attack_Tail, variant: 0);
        yield return Wait.Seconds(ProjectileDelay);
        var projectile = FXService.Instance?.EmitFX("FX_Weapon_Projectile", Center,
            _transform: null, _rotation: null, _aliveTime: -1);
        if (projectile is not null && target.IsAlive())
        {
            projectile.LookAt(target.Object.Position);
            projectile.MoveTo(target.Object.Position, ProjectileFlightTime);
        }
        yield return Wait.Seconds(ProjectileFlightTime);
        if (target.IsAlive())
            FXService.Instance?.EmitFX("FX_Attack_Slice_Impact", target.Object.Position,
                _transform: null, _rotation: null, _aliveTime: -1);
        CardAnimation.Attacked(target);
        PlayHitSoundOfCard();
        ShakeCameraAndCheer(card?.namedStats.GetOrNull(CardStatsEnum.Attack)?.effectiveValue ?? 0);
        projectile.NullIfDestroyed()?.SetActive(false);
        onHit?.Invoke();
        onComplete?.Invoke();
    }

    internal void PlayAnimation(KorvuAnimationType type, int variant) =>
        korvuController.korvuAnimationController.PlayAnimation(type, variant, uniqueSubState: true);

    internal Vector3 Center => Object.Position;

    protected override void ThrowBack(Vector3 direction) { }

    protected override void OnDestroy() => Object.KillTweens();

    void SetStatSubscription(RuntimeCard weapon, bool isSubscribed)
    {
        foreach (var type in (ReadOnlySpan<CardStatsEnum>)[CardStatsEnum.Life, CardStatsEnum.Attack])
            if (weapon.namedStats.GetOrNull(type) is { } stat)
            {
                if (isSubscribed)
                    stat.onValueChanged += OnWeaponStatChanged;
                else
                    stat.onValueChanged -= OnWeaponStatChanged;
            }
    }

    void OnWeaponStatChanged(int previousValue, Stat stat, RuntimeCard? cause) => UpdateStatText();
}
