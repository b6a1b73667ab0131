namespace Korvu.Gameplay;

public sealed partial class GameplayUIManager
{
    bool areHighlightsStale;

    /// <summary>Delays the update until the rules have completed all changes that belong together.</summary>
    internal void UpdateHighlightStatesAtFrameEnd() => areHighlightsStale = true;

    protected override void LateUpdate()
    {
        if (areHighlightsStale)
            UpdateHighlightStates();
    }

    public void UpdateHighlightStates()
    {
        areHighlightsStale = false;
        if (State.currentPlayer is not { } local || !this.IsAlive())
            return;
        var canAct = State.gameStarted && local.isActivePlayer && GameplayActionQueue.endTurnEnumerator is null
            && !currentTargetArrow.IsAlive();
        var anyUsable = false;
        foreach (var handView in local.HandCards)
        {
            if (handView is not CardView view || !view.IsAlive())
                continue;
            var isUsable = canAct && !IsBlockedByTutorial(view) && view.CardPlayable(checkEndTurnAction: true);
            anyUsable |= isUsable;
            view.SetHighlightingEnabled(isUsable);
            view.UpdateManaHighlight();
        }
        foreach (var boardView in local.BoardCards)
        {
            if (boardView is not BoardCreature fighter || !fighter.IsAlive())
                continue;
            var isUsable = canAct && !ftueBlockAttackingWithBoardCreatures
                && fighter.CardPlayable(checkEndTurnAction: true);
            anyUsable |= isUsable;
            fighter.SetHighlightingEnabled(isUsable);
        }
        if (local.korvPower is not null && playerPowerHolder.playerInfo is not null)
        {
            var isUsable = canAct && !ftueBlockAttackingWithKorvuPower
                && playerPowerHolder.CardPlayable(checkEndTurnAction: true) && playerPowerHolder.HasEnoughMana();
            anyUsable |= isUsable;
            playerPowerHolder.SetHighlightingEnabled(isUsable);
            SetPlayerPowerUsable?.Invoke(isUsable, playerPowerHolder.IsAvailableThisTurn);
        }
        if (playerPlinthTarget.playerInfo is not null)
        {
            var isUsable = canAct && !ftueBlockAttackingWithWeapon
                && playerPlinthTarget.CardPlayable(checkEndTurnAction: true);
            anyUsable |= isUsable;
            playerPlinthTarget.SetHighlightingEnabled(isUsable);
        }
        if (canAct)
            NoTurnsLeftAction?.Invoke(!anyUsable);
    }
}
