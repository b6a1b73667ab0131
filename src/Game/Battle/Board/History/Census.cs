namespace Korvu.Gameplay;

/// <summary>Remembers who was on the table, and how he was, so that it can be told what has become of him.</summary>
sealed class Census
{
    /// <summary>Sleep comes with every fighter, and goes with the turn, as what is left of being Eager does.</summary>
    static readonly CardPassivesEnum[] Untold = [CardPassivesEnum.Sleep, CardPassivesEnum.Eager];

    List<Entry> before = [];

    /// <summary>Cards that were made for a hand, and have been told.</summary>
    readonly HashSet<RuntimeCard> gifts = [];

    /// <summary>The player's own hand. What he loses of it he may know by name.</summary>
    List<RuntimeCard> held = [];
    int namedLosses;

    /// <summary>Counts anew.</summary>
    /// <param name="cardsWon">How many cards a player has won until now, beyond those that his turns bring him. None where hands are not told.</param>
    /// <returns>What has changed since the last time, first of those who were there.</returns>
    public List<Outcome> Take(GameState match, Func<PlayerInfo, int>? cardsWon)
    {
        var (now, given, lost) = (new List<Entry>(), new List<RuntimeCard>(), new List<RuntimeCard>());
        foreach (var player in match.players.Values)
        {
            if (cardsWon is not null)
                given.AddRange(player.hand.cards.Where(card => match.effectSolver!.IsGift(card.instanceId) && gifts.Add(card)));
            if (player.IsOurs)
            {
                var hand = player.hand.cards;
                // In his own turn he plays them.
                if (cardsWon is not null && match.GetOppositePlayer(player.photonID) is { isActivePlayer: true })
                    lost = held.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
                (held, namedLosses) = ([.. hand], namedLosses + lost.Count);
            }
            now.Add(new(player, null, 0, player.lifeLeft, [])
            {
                Armour = player.armor.effectiveValue,
                Cards = cardsWon?.Invoke(player) - gifts.Count(card => card.ownerPlayer == player) + (player.IsOurs ? namedLosses : 0) ?? 0,
                Awaited = player.RuntimeEffects.Count + player.stats.Sum(static stat => stat.Value.Awaited),
                LatestBarks = player.mana.currentModifierIndex,
            });
            foreach (var zone in (ReadOnlySpan<GameZonesEnum>)[GameZonesEnum.Board, GameZonesEnum.Weapon])
                foreach (var card in player.namedZones[zone].cards)
                    if (card.cardType != CardTypesEnum.Spell)
                        now.Add(Read(player, card));
        }
        var changes = new List<Outcome>();
        foreach (var old in before)
        {
            var (fate, current) = now.Exists(old.IsSame) ? (Fate.Stays, now.Find(old.IsSame)) : (Fate.Falls, Read(old.Owner, old.Card!));
            changes.Add(Compare(old, current, fate));
        }
        if (before.Count > 0)
            changes.AddRange([
                .. now.Where(entry => !before.Exists(entry.IsSame)).Select(static entry => Compare(Print(entry), entry, Fate.Comes)),
                .. given.Select(static card => new Outcome(TurnHistoryManager.TargetOf(card), fate: Fate.Comes) { IsInHand = true }),
                .. lost.Select(static card => new Outcome(TurnHistoryManager.TargetOf(card), fate: Fate.Falls, cards: -1)),
            ]);
        before = now;
        // Bare paws do not fall: they are only paws again.
        changes.RemoveAll(static change => change.IsNothing || change is { fate: Fate.Falls, who.cardID.id: EquiptOrBuffWeapon.DefaultWeapon });
        return changes;
    }

    static Outcome Compare(Entry old, Entry now, Fate fate)
    {
        // What an aura gave goes with whoever falls, and a weapon gets blunt by striking. Armour that wards off a blow is lost like life.
        var (isThere, armour) = (fate != Fate.Falls, Math.Max(0, now.Armour - old.Armour));
        var life = now.Life - old.Life - armour;
        return new(new(old.Owner.photonID, old.Card?.cardId ?? TurnHistoryManager.NoCard, old.Card?.instanceId ?? 0),
            isThere ? now.Attack - old.Attack : 0, old.Card?.cardType == CardTypesEnum.Weapon ? Math.Max(0, life) : life, fate, now.Cards - old.Cards,
            // What he spends he has back with each turn.
            old.Card is null ? old.Owner.mana.AddedSince(old.LatestBarks) : 0, armour)
        {
            IsDelayed = now.Awaited > old.Awaited,
            IsDue = now.Awaited < old.Awaited,
            IsPurified = isThere && now.IsPurified && !old.IsPurified,
            // Who is stunned for longer has been stunned anew.
            Won = isThere ? [.. now.Keywords.Except(old.Keywords.Where(keyword => keyword != CardPassivesEnum.Stun || now.Stun == old.Stun))] : [],
            // Of whoever has fallen only that matters which has warded off a blow before.
            Lost = [.. old.Keywords.Except(now.Keywords).Where(keyword => isThere || keyword is CardPassivesEnum.Block or CardPassivesEnum.Redirect)],
        };
    }

    public static CardPassivesEnum[] KeywordsOf(RuntimeCard card) => [.. Enum.GetValues<CardPassivesEnum>().Where(card.HasKeyword).Except(Untold)];

    static Entry Read(PlayerInfo owner, RuntimeCard card) => new(owner, card, card.attack.effectiveValue,
        card.life.effectiveValue, KeywordsOf(card))
    {
        Awaited = card.stats.Sum(static stat => stat.Value.Awaited),
        IsPurified = card.IsPurified,
        Stun = card.keywords.Find(static keyword => keyword.passiveId == (int)CardPassivesEnum.Stun),
    };

    /// <summary>
    /// As the card is printed, which everybody can read. Only what has changed since then is news of somebody who has just come. The original
    /// values of his numbers do not tell: who copies another fighter takes those over, too.
    /// </summary>
    static Entry Print(Entry entry) => entry with
    {
        Attack = Printed(entry.Card!, CardStatsEnum.Attack),
        Life = Printed(entry.Card!, CardStatsEnum.Life),
        Keywords = [.. entry.Card!.definition.keywords.Select(static keyword => (CardPassivesEnum)keyword.passiveId).Except(Untold)],
    };

    static int Printed(RuntimeCard card, CardStatsEnum number)
    {
        var id = card.namedStats[number].statId;
        return card.definition.stats.Find(stat => stat.statId == id)!.originalValue;
    }

    /// <param name="Card">None for the hero.</param>
    /// <param name="Life">With the armour of the hero.</param>
    readonly record struct Entry(PlayerInfo Owner, RuntimeCard? Card, int Attack, int Life, CardPassivesEnum[] Keywords)
    {
        public int Armour { get; init; }

        /// <summary>In the hand of the hero.</summary>
        public int Cards { get; init; }

        /// <summary>How many changes are to come in some turns.</summary>
        public int Awaited { get; init; }

        public int LatestBarks { get; init; }

        public RuntimePassive? Stun { get; init; }

        public bool IsPurified { get; init; }

        public bool IsSame(Entry other) => Card == other.Card && (Card is not null || Owner == other.Owner);
    }
}
