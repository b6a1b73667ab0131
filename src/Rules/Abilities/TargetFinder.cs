/*
 * Turns a target kind into lists of heroes and cards, seen from the side of the ability's owner.
 * Find takes one of three paths: kinds that need no choice are resolved at once, a choice that was
 * made is resolved to its target, and without a choice the candidates are listed, but only if the
 * caller did not ask for actual targets. The paths append to one shared result, and an empty
 * result means that nothing fits.
 */
using static Korvu.EffectTarget;

namespace Korvu;

/// <summary>Finds the heroes and cards that an <see cref="EffectTarget"/> stands for.</summary>
readonly struct TargetFinder(GameState state, PlayerInfo owner, RuntimeCard? source, bool nonRandom)
{
    /// <summary>
    /// The owner must have an opponent in this state, since the code below uses this value without
    /// a null check.
    /// </summary>
    readonly PlayerInfo enemy = state.GetOppositePlayer(owner.photonID)!;
    /// <summary>
    /// Find adds to this object and returns it, so a second call on the same finder would append to
    /// the first result. Create a new finder for each search.
    /// </summary>
    readonly AvailableTargets targets = new();

    List<PlayerInfo> heroes => targets.availablePlayers;

    List<RuntimeCard> cards => targets.availableCards;

    public AvailableTargets Find(EffectTarget kind, TargetData? chosenTarget, bool actualTargets)
    {
        if (!kind.NeedsChosenTarget()) AddAutomaticTargets(kind);
        else if (chosenTarget is { hasTarget: true }) AddChosenTarget(kind, chosenTarget);
        else if (!actualTargets) AddPossibleTargets(kind);
        return targets;
    }

    /// <summary>
    /// Resolves the choice against the current boards, so a card that can no longer be found there
    /// adds nothing.
    /// </summary>
    void AddChosenTarget(EffectTarget kind, TargetData chosenTarget)
    {
        // One-sided kinds fix the player themselves and ignore the chosen player id, so Card_Enemy
        // cannot reach the owner's board. The other kinds look up the chosen player.
        var player = kind switch
        {
            Card_Enemy or Any_Enemy or Card_Enemy_AdjacentOfTarget => enemy,
            Card_Player or Any_Player or Card_Player_AdjacentOfTarget => owner,
            _ => state.GetPlayer(chosenTarget.targetPhotonID),
        };
        if (player == null) return;

        // Hero_Any comes first because it takes the player whatever targetPlayer says. The
        // adjacent kinds add the chosen card's neighbours but not the card. A chosen hero counts
        // only for kinds that allow heroes; with Card_Any it adds nothing.
        if (kind == Hero_Any)
            heroes.Add(player);
        else if (kind is Card_Any_AdjacentOfTarget or Card_Player_AdjacentOfTarget or Card_Enemy_AdjacentOfTarget)
            AddNeighbours(player, player.board.Find(chosenTarget.cardInstance));
        else if (!chosenTarget.targetPlayer)
            AddCard(player.board.Find(chosenTarget.cardInstance));
        else if (kind is Any_Enemy or Any_Player or Anyone)
            heroes.Add(player);
    }

    /// <summary>
    /// For the adjacent kinds this lists the fighters that can be chosen, not the neighbours that
    /// would then be affected.
    /// </summary>
    void AddPossibleTargets(EffectTarget kind)
    {
        switch (kind)
        {
            case Card_Enemy or Card_Enemy_AdjacentOfTarget: AddFighters(enemy); break;
            case Card_Player or Card_Player_AdjacentOfTarget: AddFighters(owner); break;
            case Card_Any: AddFighters(owner, enemy); break;
            case Card_Any_AdjacentOfTarget: AddFighters(enemy, owner); break;
            case Hero_Any: AddHeroes(enemy, owner); break;
            case Any_Enemy: AddHeroes(enemy); AddFighters(enemy); break;
            case Any_Player: AddHeroes(owner); AddFighters(owner); break;
            case Anyone: AddHeroes(owner, enemy); AddFighters(owner, enemy); break;
        }
    }

    /// <summary>
    /// Split kinds add the whole pool, because Effect gives stat changes with such targets a
    /// separate class, SplitChangeStats. In the random kinds the order of players matters: a
    /// non-random pick takes the first candidate, so Card_Everyone_Random then prefers enemy
    /// fighters.
    /// </summary>
    void AddAutomaticTargets(EffectTarget kind)
    {
        switch (kind)
        {
            case Card_Self: AddCard(source); break;
            case Card_Enemy_All or Card_Enemy_Random_Split: AddFighters(enemy); break;
            case Card_Player_All or Card_Player_Random_Split: AddFighters(owner); break;
            case Card_Everyone or Card_Everyone_Random_Split: AddFighters(owner, enemy); break;
            case Card_Player_Random: PickFighters(1, owner); break;
            case Card_Player_Random_2: PickFighters(2, owner); break;
            case Card_Enemy_Random: PickFighters(1, enemy); break;
            case Card_Enemy_Random_2: PickFighters(2, enemy); break;
            case Card_Everyone_Random: PickFighters(1, enemy, owner); break;
            case Hero_Enemy: AddHeroes(enemy); break;
            case Hero_Player: AddHeroes(owner); break;
            case Hero_Everyone: AddHeroes(enemy, owner); break;
            case Hero_Random: PickHeroOrCard(state.GetPlayersSortedById()); break;
            case All_Enemy or All_Enemy_Random_Split: AddHeroes(enemy); AddFighters(enemy); break;
            case All_Player or All_Player_Random_Split: AddHeroes(owner); AddFighters(owner); break;
            case All_Everyone or All_Everyone_Random_Split: AddHeroes(owner, enemy); AddFighters(owner, enemy); break;
            case All_Enemy_Random: PickHeroOrCard([enemy], enemy.board.cards); break;
            case All_Everyone_Random: PickHeroOrCard([owner, enemy], owner.board.cards, enemy.board.cards); break;
            case All_Player_Random: PickHeroOrCard([owner], owner.board.cards); break;
            case Card_Player_SameType: AddOtherCardsOfSameSet(owner); break;
            case Card_Enemy_SameType: AddOtherCardsOfSameSet(enemy); break;
            case Card_Self_AdjacentOfTarget: if (source != null) AddNeighbours(source.ownerPlayer!, source); break;
        }
    }

    /// <summary>
    /// Appends in the given order.
    /// </summary>
    void AddHeroes(params ReadOnlySpan<PlayerInfo> players) => heroes.AddRange(players);

    void AddCard(RuntimeCard? card)
    {
        if (card != null) cards.Add(card);
    }

    /// <summary>
    /// Skips board cards that are not fighters.
    /// </summary>
    void AddFighters(params ReadOnlySpan<PlayerInfo> players)
    {
        foreach (var player in players)
            foreach (var card in player.board.cards)
                if (card.cardType == CardTypesEnum.Fighter)
                    cards.Add(card);
    }

    /// <summary>
    /// A missing neighbour is null, which AddCard ignores, so a card at the edge adds at most one.
    /// </summary>
    void AddNeighbours(PlayerInfo player, RuntimeCard? card)
    {
        if (card == null) return;
        var (left, right) = player.GetNeighbours(card);
        AddCard(left);
        AddCard(right);
    }

    /// <summary>
    /// Compares setId and checks no card type, so cards other than fighters can match too. An
    /// ability without a source card finds nothing.
    /// </summary>
    void AddOtherCardsOfSameSet(PlayerInfo player)
    {
        if (source == null) return;
        foreach (var card in player.board.cards)
            if (card != source && card.setId == source.setId)
                cards.Add(card);
    }

    /// <summary>
    /// Picks distinct fighters by a partial shuffle, and expects the card list to be empty
    /// beforehand. With 5 fighters and a count of 2, it draws from 5, moves the pick to index 0,
    /// draws from the remaining 4, moves that pick to index 1, and cuts the last 3. If there are
    /// fewer fighters than the count, all stay.
    /// </summary>
    void PickFighters(int count, params ReadOnlySpan<PlayerInfo> players)
    {
        AddFighters(players);
        for (var pickedCount = 0; pickedCount < count && pickedCount < cards.Count; pickedCount++)
        {
            var pickedIndex = pickedCount + GetRandomIndex(cards.Count - pickedCount);
            var card = cards[pickedIndex];
            cards.RemoveAt(pickedIndex);
            cards.Insert(pickedCount, card);
        }
        if (cards.Count > count) cards.RemoveRange(count, cards.Count - count);
    }

    /// <summary>
    /// Gives heroes and board cards one common numbering, heroes first, so a single draw covers
    /// them all. With 1 hero and 3 cards, index 0 is the hero, and index 2 becomes 1 after the hero
    /// is subtracted, which is the second card. Cards are not filtered by type here.
    /// </summary>
    void PickHeroOrCard(ReadOnlySpan<PlayerInfo> players, params ReadOnlySpan<List<RuntimeCard>> boards)
    {
        var count = players.Length;
        foreach (var board in boards) count += board.Count;

        var index = GetRandomIndex(count);
        if (index < players.Length)
        {
            heroes.Add(players[index]);
            return;
        }
        index -= players.Length;
        foreach (var board in boards)
        {
            if (index < board.Count)
            {
                cards.Add(board[index]);
                return;
            }
            index -= board.Count;
        }
    }

    /// <summary>
    /// Without an effect solver the index is 0, so the first candidate is taken.
    /// </summary>
    int GetRandomIndex(int count) => state.effectSolver?.GetRandomNumber(count, nonRandom) ?? 0;
}
