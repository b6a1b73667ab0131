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
            // Others have more use for it.
            if (found.availableCards.Count == 0 || !IsWasted(ability, player))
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

    /// <summary>Whether it only heals, and the hero is in the best of health.</summary>
    public static bool IsWasted(RuntimeAbility ability, PlayerInfo hero) =>
        ability is { effect: NormalChangeStats, data.data: [{ id: (int)AbilityKeywords.Life, value: > 0 }] }
        && hero.namedStats[PlayerStatsEnum.Life] is var life && life.effectiveValue >= life.maxValue;

    /// <summary>Whom an attacker may strike.</summary>
    public static List<BoardCreature> OfAttack(RuntimeCard? attacker)
    {
        var enemy = attacker?.ownerPlayer is { } owner ? State.GetOppositePlayer(owner.photonID) : State.currentOpponent;
        if (enemy is null)
            return [];
        var fighters = enemy.BoardCards.OfType<BoardCreature>().Where(static view => view.IsAlive() && view.card is not null);
        return [.. fighters.Concat(enemy.avatar is BoardCreature hero ? [hero] : []).Where(target => WhyNot(attacker, target) is null)];
    }

    /// <summary>What keeps an attacker from one of his enemies: Guardians come first, nobody finds who hides, and who is eager spares the hero.</summary>
    public static LocID? WhyNot(RuntimeCard? attacker, BoardCreature target)
    {
        var fighter = target is PlayerAvatar ? null : target.card;
        return fighter?.HasKeyword(CardPassivesEnum.Stealth) == true ? LocIDs.Gameplay_Hidden
            : fighter?.HasKeyword(CardPassivesEnum.Guardian) != true && target.ownerPlayer!.namedZones[GameZonesEnum.Board].cards.Exists(IsGuard) ? LocIDs.Gameplay_GuardianFirst
            : fighter is null && attacker?.HasKeyword(CardPassivesEnum.Eager) == true ? LocIDs.Gameplay_EagerSpares
            : null;

        static bool IsGuard(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian) && !card.HasKeyword(CardPassivesEnum.Stealth);
    }
}
