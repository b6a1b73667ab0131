namespace Korvu.Gameplay;

static class BoardTargets
{
    static GameState State => GameplayService.gameState;

    public static List<BoardCreature> GetAbilityTargets(RuntimeAbility ability, RuntimeCard? source)
    {
        var targets = new List<BoardCreature>();
        if (State.currentPlayer is not { } localPlayer)
            return targets;
        var legalTargets = Rulebook.FindTargets(State, localPlayer, source, ability);
        foreach (var player in legalTargets.availablePlayers)
            AddIfAlive(player.avatar);
        foreach (var card in legalTargets.availableCards)
            AddIfAlive(card.ownerPlayer!.GetBoardCreature(card.instanceId));
        return targets;

        void AddIfAlive(IBoardCreature? view)
        {
            if (view is BoardCreature target && target.IsAlive())
                targets.Add(target);
        }
    }

    public static List<BoardCreature> GetAttackTargets(RuntimeCard? attacker)
    {
        var enemy = attacker?.ownerPlayer is { } owner ? State.GetOppositePlayer(owner.photonID)
            : State.currentOpponent;
        if (enemy is null)
            return [];
        var fighters = enemy.BoardCards.OfType<BoardCreature>()
            .Where(static fighter => fighter.IsAlive() && fighter.card is not null);
        return [.. fighters.Concat(enemy.avatar is BoardCreature korvu ? [korvu] : [])
            .Where(target => GetRefusalTextId(attacker, target) is null)];
    }

    public static LocID? GetRefusalTextId(RuntimeCard? attacker, BoardCreature target) =>
        Rulebook.FindAttackTargetRefusal(attacker, target.ownerPlayer!,
            defender: target is PlayerAvatar ? null : target.card)?.ToTextId();

    public static LocID ToTextId(this RefusalReason reason) => reason switch
    {
        RefusalReason.TooExpensive => LocIDs.Gameplay_TooDear,
        RefusalReason.BoardFull => LocIDs.Gameplay_BoardFull,
        RefusalReason.ZeroAttack => LocIDs.Gameplay_NoAttack,
        RefusalReason.CannotActThisTurn => LocIDs.Gameplay_MustRest,
        RefusalReason.Hidden => LocIDs.Gameplay_Hidden,
        RefusalReason.GuardianFirst => LocIDs.Gameplay_GuardianFirst,
        RefusalReason.EagerCannotHitHero => LocIDs.Gameplay_EagerCannotAttackHero,
        RefusalReason.NoTarget => LocIDs.Gameplay_NoTarget,
        _ => LocIDs.Gameplay_WrongTarget,
    };
}
