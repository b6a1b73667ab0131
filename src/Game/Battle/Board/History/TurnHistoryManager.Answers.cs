namespace Korvu.Gameplay;

// What cards do by themselves. The rules tell each effect as it begins and ends, with others in the middle of it.
public sealed partial class TurnHistoryManager
{
    /// <summary>What cards have done by themselves since the latest deed.</summary>
    readonly List<Answer> answers = [];
    readonly EffectShares shares = new();

    /// <summary>Adds whom a card reaches as it is played, or the power of the creature, to what is told of it.</summary>
    /// <returns>Whether there is more to tell.</returns>
    internal bool AddTargets(RuntimeCard? card, RuntimeAbility ability, AvailableTargets reached)
    {
        NoteFate(card, ability, reached);
        var isPlayed = card is not null && latest is { actionType: ActionType.PlayHandCard } && latest.cardID1 == card.cardId;
        var isPlay = card is null ? latest is { korvPowerUsed: true } : isPlayed && ability.triggerType is TriggerTypes.OnPlay or TriggerTypes.Combo;
        // Whoever draws or summons with it aims at nobody. Of an answer only those are told to whom something has happened.
        var heroes = reached.availablePlayers
            .Where(player => !isPlay || player.photonID != currentTurn?.photonViewID || ability.abilityEffectType == AbilityEffect.ChangeStats)
            .Select(static player => new Target(player.photonID, NoCard));
        var everybody = heroes.Concat(reached.availableCards.Where(other => other != card).Select(TargetOf));
        // What it gives as long as it stands there has come with it, too.
        var answer = isPlay || card is null || isPlayed && ability.triggerType == TriggerTypes.WhileActive ? null : AnswerOf(card, ability, reached, everybody);
        if (answer is null && IsLoan(ability))
            latest?.borrowers.AddRange([.. reached.availableCards.Select(TargetOf), .. reached.availablePlayers.Select(ArmOf)]);
        shares.Open(reached, answer);
        if (isPlay)
        {
            var more = everybody.Except(latest!.targets).ToList();
            latest.targets.AddRange(more);
            // What is dealt out point by point need not come to everybody.
            if (ability.GetLifeOfCard() < 0 && !Effect.IsSplitTarget(ability.target))
                latest.threatened.AddRange(everybody.Except(latest.threatened).ToList());
            return more.Count > 0;
        }
        if (answer is not null)
            answers.Add(answer);
        return false;
    }

    /// <summary>What was to happen to the last ones has happened.</summary>
    internal void EndTargets() => shares.Close();

    static Answer AnswerOf(RuntimeCard card, RuntimeAbility ability, AvailableTargets reached, IEnumerable<Target> everybody) =>
        new(TargetOf(card), ability.abilityEffectType, [.. everybody], [.. BroughtBy(card, ability, reached)])
        {
            IsLoan = IsLoan(ability),
            // In a hand nobody does anything else.
            IsInHand = ability.triggerType is TriggerTypes.OnCardDrawn or TriggerTypes.InHandEndOfTurn || ability.triggerType == TriggerTypes.OnDraw && !card.ownerPlayer!.board.cards.Contains(card),
        };

    /// <summary>What it gives is given back when the turn ends.</summary>
    static bool IsLoan(RuntimeAbility ability) => ability.abilityEffectType == AbilityEffect.ChangeStats && ability.Get(AbilityKeywords.Duration, StatModifier.PERMANENT) == 1;

    /// <summary>A hero strikes with his weapon, or with bare paws.</summary>
    static Target ArmOf(PlayerInfo player) =>
        player.weapons.cards is [var weapon, ..] ? TargetOf(weapon) : new(player.photonID, new(EquiptOrBuffWeapon.DefaultWeapon, false));

    /// <summary>Whom a card changes besides those whom it reaches.</summary>
    static IEnumerable<Target> BroughtBy(RuntimeCard card, RuntimeAbility ability, AvailableTargets reached)
    {
        var owner = card.ownerPlayer!.photonID;
        return ability.abilityEffectType switch
        {
            // It comes into the hand when all is over.
            AbilityEffect.AddCardToHand =>
            [
                .. reached.availablePlayers.Select(player => new Target(player.photonID, new(ability.Get(AbilityKeywords.CardID, 0), false))),
                .. reached.availableCards.Select(copied => new Target(owner, copied.cardId)),
            ],
            AbilityEffect.ChangeStats when ability.Names(AbilityKeywords.Attack) => reached.availablePlayers.Select(ArmOf),
            AbilityEffect.Disarm => reached.availablePlayers.SelectMany(static player => player.weapons.cards).Select(TargetOf),
            AbilityEffect.StealWeapon => reached.availablePlayers.SelectMany(static player => player.weapons.cards).Select(weapon => new Target(owner, weapon.cardId)),
            AbilityEffect.Steal => reached.availableCards.Select(stolen => new Target(owner, stolen.cardId)),
            AbilityEffect.DestroyTargetAbsorbLife => [new(owner, NoCard)],
            _ => [],
        };
    }

    /// <summary>What has come by itself, of a card or with none of the course of the match.</summary>
    TurnAction AnswerIn(Turn turn, Target? card = null) => new(ActionType.Answer, card?.cardID ?? NoCard, NoCard, korvPowerUsed: false)
    {
        answering = card, IsLate = latest is null && turn is { isPlayerTurn: true, IsAttended: true },
    };

    void TellAnswers(List<Outcome> changes, Turn turn)
    {
        var divided = Divide(changes, answers, (card, who) => IsActor(card) && latest!.Names(who, turn));
        foreach (var answer in answers.GroupBy(static answer => answer.Card))
        {
            var told = AnswerIn(turn, answer.Key) with { IsInHand = answer.Any(static part => part.IsInHand) };
            told.outcomes.AddRange(divided.Where(share => share.Card == answer.Key).Select(static share => share.Told));
            foreach (var part in answer)
                for (var i = changes.Count - 1; i >= 0; i--)
                    // Whom a fighter brings by striking stands with the blow.
                    if (!(IsActor(answer.Key) && changes[i].fate == Fate.Comes) && Claim(changes[i], part) is { IsNothing: false } own)
                    {
                        told.outcomes.Add(own);
                        changes[i] = changes[i].Without(own);
                    }
            changes.RemoveAll(static change => change is { IsNothing: true, IsSpared: false });
            if (told.outcomes.Count == 0)
                continue;
            // Whom it has reached while he still stood, the blow has knocked out since.
            var isEarlier = latest is { actionType: ActionType.AttackKorvu or ActionType.AttackBoardCreature, korvPowerUsed: false }
                && answer.Any(part => part.Shares.Exists(share => share.Left > 0 && changes.Exists(change => change.fate == Fate.Falls && change.who == share.Who)));
            turn.turnActions.Insert(isEarlier ? turn.turnActions.IndexOf(latest!) : turn.turnActions.Count, told);
        }

        bool IsActor(Target card) => latest is not null && card.photonViewID == turn.photonViewID && card.cardID == latest.cardID1;
    }

    /// <summary>Each card is told with its share of what has become of somebody. What is left of the change came of the deed.</summary>
    /// <param name="isOneBlow">Whoever strikes somebody and does more to him besides has still struck him only once.</param>
    static List<(Target Card, Outcome Told)> Divide(List<Outcome> changes, List<Answer> answers, Func<Target, Target, bool> isOneBlow)
    {
        var told = new List<(Target, Outcome)>();
        foreach (var parts in answers.SelectMany(static answer => answer.Shares, static (answer, share) => (Answer: answer, Share: share)).ToLookup(static part => part.Share.Who))
        {
            var who = parts.Key;
            var at = changes.FindIndex(change => change.who == who);
            var rest = at < 0 ? new(who) : changes[at];
            var hasFallen = rest.fate == Fate.Falls;
            // Of two that have taken the last of his life, the later one has come in the middle of the other.
            foreach (var (answer, share) in parts.Reverse())
            {
                var isLast = share.Fells && rest.fate == Fate.Falls;
                var own = hasFallen && share.IsTooLate ? new(who) : new Outcome(who, share.Change.Attack, share.Change.LifeAlone, isLast ? Fate.Falls : Fate.Stays)
                {
                    armour = Math.Clamp(share.Change.Armour, 0, rest.armour),
                    barks = rest.barks == 0 ? 0 : share.Change.Barks,
                    IsLent = answer.IsLoan && share.Change.Attack != 0,
                    IsKnockedOut = isLast && rest.IsKnockedOut,
                    Won = isOneBlow(answer.Card, who) ? [] : [.. share.Won.Intersect(rest.Won)],
                    Lost = isOneBlow(answer.Card, who) ? [] : [.. share.Lost.Intersect(rest.Lost)],
                };
                if (!own.IsNothing)
                    told.Add((answer.Card, own));
                rest = rest.Without(own) with { attack = hasFallen ? 0 : rest.attack - share.Change.Attack, life = rest.life - share.Change.LifeAlone };
            }
            changes.RemoveAll(change => change.who == who);
            if (!rest.IsNothing || rest.IsSpared)
                changes.Add(rest);
        }
        return told;
    }

    /// <summary>What else has become of somebody by a card that has reached him, and shows only when all is over.</summary>
    static Outcome Claim(Outcome change, Answer answer)
    {
        if (answer.Brought.Exists(who => who.Means(change.who)))
            return change;
        if (!answer.Reached.Exists(who => who.Means(change.who)))
            return new(change.who);
        return answer.Effect switch
        {
            AbilityEffect.DestroyTarget or AbilityEffect.DestroyTargetAbsorbLife when change.IsKnockedOut => change,
            AbilityEffect.ChangeStats or AbilityEffect.Overload when change.IsDelayed => new(change.who, barks: change.barks) { IsDelayed = true },
            AbilityEffect.Purify => new(change.who) { IsPurified = change.IsPurified },
            AbilityEffect.DrawCards or AbilityEffect.DrawCardsHealAmount or AbilityEffect.DiscardCard or AbilityEffect.DiscardAllCards or AbilityEffect.SwitchHand or AbilityEffect.Steal =>
                new(change.who, cards: change.cards) { IsDelayed = change.IsDelayed },
            _ => new(change.who),
        };
    }

    /// <summary>What somebody has given to others as long as he stood there has gone with him.</summary>
    void TellFollowers(List<Outcome> changes, Turn turn, List<Target> fallen)
    {
        foreach (var leader in fallen.Where(IsLeader))
        {
            var losses = changes.FindAll(change => change.who.photonViewID == leader.photonViewID && change.who.cardID != NoCard && change.fate != Fate.Comes
                && (change.attack < 0 || change.life < 0 || change.Lost.Length > 0));
            if (losses.Count == 0)
                continue;
            var told = AnswerIn(turn, leader);
            told.outcomes.AddRange(losses);
            turn.turnActions.Add(told);
            changes.RemoveAll(losses.Contains);
        }
    }

    static bool IsLeader(Target who) => CardService.instance.GetCard(who.cardID) is { } card
        && (card.keywords.Exists(static keyword => (CardPassivesEnum)keyword.passiveId is CardPassivesEnum.Alpha or CardPassivesEnum.Beta)
            || card.abilityData.Exists(static ability => ability.triggerID == (int)TriggerTypes.WhileActive));

    /// <summary>What a card has done by itself.</summary>
    sealed record Answer(Target Card, AbilityEffect Effect, List<Target> Reached, List<Target> Brought) : EffectTrace(Brought)
    {
        public bool IsLoan { get; init; }

        /// <summary>Nobody has played it yet.</summary>
        public bool IsInHand { get; init; }
    }
}
