using Korvu.Engine.Inputs;
using Korvu.FTUE.Events;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>The button with which a player uses the power of their Korvu, once per turn.</summary>
public sealed class KavomariPowerHolder : BoardCreature, IPointerTarget
{
    public PlayerInfo playerInfo = null!;
    public SpellTargetingArrow? currentSpellTarget;

    /// <summary>Whether the power belongs to the local player.</summary>
    public bool IsBottom;

    /// <summary>Also true if the player has too little mana.</summary>
    public bool IsAvailableThisTurn => attacksTaken <= 0 && !FTUEBlockTargeting();

    RuntimeAbility? FirstAbility => playerInfo?.korvPower?.abilities is [var ability, ..] ? ability : null;

    bool NeedsTarget => FirstAbility is { } ability && Effect.IsTargetingRequired(ability);

    int Cost => playerInfo?.korvPower?.korvuPowerCost ?? 0;

    public void SetPlayerData(PlayerInfo info)
    {
        ownerPlayer = playerInfo = info;
        if (info == State.currentPlayer)
            Screen.SetPlayerPowerAction?.Invoke(Cost);
        else if (info == State.currentOpponent)
            Screen.SetOpponentPowerAction?.Invoke(Cost);
    }

    /// <summary>Whether the local player has enough mana for the power.</summary>
    public bool HasEnoughMana() => State.currentPlayer is { } local && GetMana(local) >= Cost;

    /// <summary>Whether the owner has enough mana for the power.</summary>
    public bool CheckAvailableMana() => playerInfo is not null && GetMana(playerInfo) >= Cost;

    /// <summary>Null after the power was used, so that a double click shows no error message.</summary>
    protected override LocID? RefusalTextId =>
        attacksTaken > 0 ? null : Rulebook.FindPowerRefusal(State, playerInfo)?.ToTextId();

    public override List<BoardCreature> GetTargets() =>
        FirstAbility is { } ability ? BoardTargets.GetAbilityTargets(ability, source: null) : [];

    public override void SetHighlightingEnabled(bool enabled)
    {
        if (!CheckAvailableMana())
            UpdatePowerInHud(isUsable: false);
        else if (IsBottom)
            UpdatePowerInHud(isUsable: enabled);
    }

    /// <param name="_tapTargeting">
    /// Despite its name, true only when a press begins. The drag or click that follows passes false.
    /// </param>
    public override void StartTargeting(bool _tapTargeting, List<BoardCreature> _targets)
    {
        if (ownerPlayer != State.currentPlayer || ownerPlayer is not { isActivePlayer: true })
            return;
        if (!CardPlayable(checkEndTurnAction: true) || !CheckAvailableMana())
        {
            if (!_tapTargeting)
                ExplainRefusal();
            return;
        }
        Screen.selectedBoardCreature = Object;
        if (targetingStarted)
            return;
        if (!NeedsTarget)
        {
            // If the press becomes a click, OnPointerClick calls this method again, and the power is used.
            if (_tapTargeting)
                return;
            QueuePower(new TargetData());
            ClosePreviewIfOpen();
            return;
        }
        targetingStarted = true;
        Screen.SetPlayerPowerSelected?.Invoke(true);
        var arrow = Screen.spellTargetingArrowPrefab.Instantiate<SpellTargetingArrow>(Object.Parent);
        currentSpellTarget = arrow;
        arrow.alwaysVisible = true;
        arrow.EffectDescription =
            KorvuStringGenerator.GetPowerDesc(playerInfo.korvPower!.korvuPowerID, playerInfo.korvPower);
        arrow.SetTapTargeting(_active: true, selectATargetText, _forceTapTargeting: false);
        arrow.targetingCard = this;
        Screen.boardTargeting = true;
        arrow.onTargetSelected += _ =>
        {
            QueuePower(arrow.targetInfo);
            EndTargeting();
        };
        arrow.onTargetNull += EndTargeting;
        arrow.Begin(Object.Position, GetTargets());
    }

    void IPointerTarget.OnPointerClick(in PointerEvent pointer)
    {
        if ((!NeedsTarget || RefusalTextId is not null) && !previewOpened
            && Screen is { inputEnabled: true, boardTargeting: false } && !FTUEBlockTargeting())
            StartTargeting(_tapTargeting: false, GetTargets());
    }

    /// <summary>Must run in the <see cref="GameplayActionQueue"/>.</summary>
    public IEnumerator ActivatePower(TargetData targetData)
    {
        if (!CardPlayable(checkEndTurnAction: false)
            || ownerPlayer is not { isActivePlayer: true, player: Player { belongsToThisDevice: true } player }
            || Rulebook.FindPowerRefusal(State, ownerPlayer, targetData) is not null)
            yield break;
        GameplayService.PlayerData.UpdateQuestData(QuestTrackedStat.PowersUsed, 1);
        attacksTaken++;
        yield return player.ActivatePower(ownerPlayer, targetData);
    }

    public override void ShowPreview()
    {
        previewOpened = true;
        if (playerInfo?.korvPower is { } power)
            Screen.ShowPreviewPower?.Invoke(power);
        EventManager.Fire(this, new PlayerPreviewedKorvuPower(runTimeCard: null!));
    }

    protected override GameplayUIManager.PreviewHider? PreviewHider => Screen.HidePreviewPower;

    public override void CancelTargetingArrows() => Screen.SetPlayerPowerSelected?.Invoke(false);

    public override bool FTUEBlockTargeting() => Screen.ftueBlockAttackingWithKorvuPower;

    public override void OnEndTurn()
    {
        currentSpellTarget.NullIfDestroyed()?.Object.Destroy();
        currentSpellTarget = null;
        targetingStarted = false;
    }

    public override void PopulateWithInfo(RuntimeCard newCard) { }

    protected override void OnDestroy() { }

    void QueuePower(TargetData target) =>
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(ActivatePower(target)));

    void EndTargeting()
    {
        targetingStarted = false;
        if (!this.IsAlive() || !Screen.IsAlive())
            return;
        Screen.boardTargeting = false;
        CancelTargetingArrows();
    }

    void UpdatePowerInHud(bool isUsable)
    {
        if (playerInfo == State.currentPlayer)
            Screen.SetPlayerPowerUsable?.Invoke(isUsable, IsAvailableThisTurn);
        else
            Screen.SetOpponentPowerUsable?.Invoke(isUsable);
    }

    static int GetMana(PlayerInfo player) => player.mana.effectiveValue;
}
