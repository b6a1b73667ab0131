namespace Korvu.Gameplay;

/// <summary>Finds the fighters and heroes that a player can select as targets.</summary>
static class BoardTargets
{
    static GameState State => GameplayService.gameState;

    /// <summary>Returns the possible targets of an ability of the local player.</summary>
    public static List<BoardCreature> GetAbilityTargets(RuntimeAbility ability, RuntimeCard? source)
    {
        var targets = new List<BoardCreature>();
        if (State.currentPlayer is not { } local)
            return targets;
        var validTargets = Rulebook.FindTargets(State, local, source, ability);
        foreach (var player in validTargets.availablePlayers)
            Add(player.avatar);
        foreach (var card in validTargets.availableCards)
            Add(card.ownerPlayer!.GetBoardCreature(card.instanceId));
        return targets;

        void Add(IBoardCreature? view)
        {
            if (view is BoardCreature creature && creature.IsAlive())
                targets.Add(creature);
        }
    }

    /// <summary>Returns the enemies that a fighter or hero can attack.</summary>
    /// <param name="attacker">The fighter's card, or the hero's weapon.</param>
    public static List<BoardCreature> GetAttackTargets(RuntimeCard? attacker)
    {
        var enemy = attacker?.ownerPlayer is { } owner ? State.GetOppositePlayer(owner.photonID)
            : State.currentOpponent;
        if (enemy is null)
            return [];
        var fighters = enemy.BoardCards.OfType<BoardCreature>()
            .Where(static view => view.IsAlive() && view.card is not null);
        return [.. fighters.Concat(enemy.avatar is BoardCreature hero ? [hero] : [])
            .Where(target => GetRefusalText(attacker, target) is null)];
    }

    /// <summary>Returns the reason why an enemy cannot be attacked, or null.</summary>
    public static LocID? GetRefusalText(RuntimeCard? attacker, BoardCreature target) =>
        Rulebook.FindAttackTargetRefusal(attacker, target.ownerPlayer!,
            target is PlayerAvatar ? null : target.card)?.ToText();

    /// <summary>Converts a reason from the rules to a text for the player.</summary>
    public static LocID ToText(this RefusalReason reason) => reason switch
    {
        RefusalReason.TooExpensive => LocIDs.Gameplay_TooDear,
        RefusalReason.BoardFull => LocIDs.Gameplay_MatFull,
        RefusalReason.NoAttack => LocIDs.Gameplay_NoAttack,
        RefusalReason.CannotActYet => LocIDs.Gameplay_MustRest,
        RefusalReason.Hidden => LocIDs.Gameplay_Hidden,
        RefusalReason.GuardianFirst => LocIDs.Gameplay_GuardianFirst,
        RefusalReason.EagerCannotHitHero => LocIDs.Gameplay_EagerSpares,
        RefusalReason.NoTarget => LocIDs.Gameplay_NoTarget,
        _ => LocIDs.Gameplay_WrongTarget,
    };
}
