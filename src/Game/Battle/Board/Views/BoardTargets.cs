namespace Korvu.Gameplay;

/// <summary>Finds the views of those whom a card, a fighter or a power may aim at.</summary>
static class BoardTargets
{
    static GameState State => GameplayService.gameState;

    /// <summary>Whom an ability of the local player reaches. Who hides is only met by what needs no aim.</summary>
    public static List<BoardCreature> Of(RuntimeAbility ability, RuntimeCard? source, bool nonRandom)
    {
        var targets = new List<BoardCreature>();
        if (State.currentPlayer is not { } local || ability.effect is not { } effect)
            return targets;
        var found = effect.AreTargetsAvailable(State, local, source, ability, null, actualTargets: false, nonRandom);
        foreach (var player in found.availablePlayers)
            Add(player.avatar);
        foreach (var card in found.availableCards)
            if (card.ownerPlayer == local || !card.HasKeyword(CardPassivesEnum.Stealth) || ability.CanTargetRegardlessOfStealth())
                Add(card.ownerPlayer!.GetBoardCreature(card.instanceId));
        return targets;

        void Add(IBoardCreature? view)
        {
            if (view is BoardCreature creature && creature.IsAlive())
                targets.Add(creature);
        }
    }

    /// <summary>Whom an attacker may strike: Guardians first, nobody who hides, and the hero unless somebody or his own eagerness is in the way.</summary>
    public static List<BoardCreature> OfAttack(RuntimeCard? attacker)
    {
        var targets = new List<BoardCreature>();
        var enemy = attacker?.ownerPlayer is { } owner ? State.GetOppositePlayer(owner.photonID) : State.currentOpponent;
        if (enemy is null)
            return targets;
        var isGuarded = enemy.namedZones[GameZonesEnum.Board].cards.Exists(IsGuard);
        foreach (var view in enemy.BoardCards)
            if (view is BoardCreature { card: { } card } creature && creature.IsAlive() && !card.HasKeyword(CardPassivesEnum.Stealth)
                && (!isGuarded || card.HasKeyword(CardPassivesEnum.Guardian)))
                targets.Add(creature);
        if (!isGuarded && attacker?.HasKeyword(CardPassivesEnum.Eager) != true && enemy.avatar is BoardCreature hero)
            targets.Add(hero);
        return targets;

        static bool IsGuard(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);
    }
}
