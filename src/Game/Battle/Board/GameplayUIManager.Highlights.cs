namespace Korvu.Gameplay;

// Highlights everything that the player can use.
public sealed partial class GameplayUIManager
{
    bool areHighlightsStale;

    /// <summary>
    /// Updates the highlights at the end of the frame, when the rules have completed all changes that belong together.
    /// </summary>
    internal void UpdateHighlightStatesSoon() => areHighlightsStale = true;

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
            view.SetHighlightingEnabled(RecordUsable(canAct && !IsBlockedByTutorial(view)
                && view.CardPlayable(checkEndTurnAction: true)));
            view.UpdateManaHighlight();
        }
        foreach (var creature in local.BoardCards)
            if (creature is BoardCreature fighter && fighter.IsAlive())
                fighter.SetHighlightingEnabled(RecordUsable(canAct && !ftueBlockAttackingWithBoardCreatures
                    && fighter.CardPlayable(checkEndTurnAction: true)));
        if (local.korvPower is not null && playerPowerHolder.playerInfo is not null)
        {
            var isUsable = RecordUsable(canAct && !ftueBlockAttackingWithKorvuPower
                && playerPowerHolder.CardPlayable(checkEndTurnAction: true) && playerPowerHolder.HasEnoughMana());
            playerPowerHolder.SetHighlightingEnabled(isUsable);
            SetPlayerPowerUsable?.Invoke(isUsable, playerPowerHolder.IsAvailableThisTurn);
        }
        if (playerPlinthTarget.playerInfo is not null)
            playerPlinthTarget.SetHighlightingEnabled(RecordUsable(canAct && !ftueBlockAttackingWithWeapon
                && playerPlinthTarget.CardPlayable(checkEndTurnAction: true)));
        if (canAct)
            NoTurnsLeftAction?.Invoke(!anyUsable);

        bool RecordUsable(bool isUsable)
        {
            anyUsable |= isUsable;
            return isUsable;
        }
    }
}
