using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>A card in a match.</summary>
public sealed class RuntimeCard(IMatchEnvironment environment) : IStatOwner
{
    public CardID cardId;
    public int instanceId;
    public int boardIndex;

    /// <summary>The board index on the screen, which also changes while the player drags another fighter.</summary>
    public int placementIndex;

    public OrderedMap<int, Stat> stats { get { EnsureSetUp(); return field ??= new(); } }
    public NamedStats namedStats => new(stats);
    public Stat attack => namedStats[CardStatsEnum.Attack];
    public Stat life => namedStats[CardStatsEnum.Life];

    /// <summary>To add a keyword, call <see cref="AddKeyword"/>.</summary>
    public List<RuntimePassive> keywords { get { EnsureSetUp(); return field ??= []; } }

    public IReadOnlyList<RuntimeAbility> runtimeAbilities => abilities;
    public PlayerInfo? ownerPlayer;

    /// <summary>Whether the card was drawn while the hand was full.</summary>
    public bool markForDeath;

    public bool displayStatChange = true;
    public float attackStatLerpTime;
    public float lifeStatLerpTime;

    /// <summary>
    /// Whether this card is a weapon that was summoned with a bonus to Attack or Life for one turn only.
    /// </summary>
    public bool weapon_isTurnBuff;

    public object? loadedAudioData;
    public RuntimeAbility? AlphaAbility;
    public RuntimeAbility? BetaAbility;
    public int attackCountThisTurn;
    internal bool isDead;

    /// <summary>
    /// Stats, keywords and abilities are set up at their first use, because most cards of a deck are never drawn.
    /// </summary>
    internal bool needsSetUp;

    internal EffectSolver? effectSolver;
    internal bool checksForDeath;
    internal bool firesStatTriggers;

    EnumSet<TriggerTypes>? _triggers;
    EnumSet<CardPassivesEnum> currentAndLostKeywords;
    bool mayHaveDelayedOrTemporaryKeywords;

    const int UnknownSetId = -1;
    int _setid = UnknownSetId;

    public event Action<RuntimeCard>? OnCardMovedToHand;
    public event Action<RuntimeCard>? OnCardMovedToBoard;
    public event Action<RuntimeCard>? OnCardMovedToGraveyard;
    public event Action? onKeywordUpdated;

    internal readonly IMatchEnvironment environment = environment;

    public FullCatalogCard? cardReference => field ??= environment.GetFullCatalogCard(cardId);

    public Card definition => field ??= FindDefinition();

    public CardTypesEnum cardType => definition.cardType?.cardTypeEnum ?? CardTypesEnum.None;

    public int setId
    {
        get => _setid == UnknownSetId ? _setid = definition.cardSetID : _setid;
        set => _setid = value;
    }

    /// <summary>To add an ability, call <see cref="AddAbility"/>.</summary>
    internal List<RuntimeAbility> abilities { get { EnsureSetUp(); return field ??= []; } }

    /// <summary>Includes the triggers of abilities that the card has lost.</summary>
    internal EnumSet<TriggerTypes> triggers => _triggers ??= definition.triggers;

    public bool IsInPlay => ownerPlayer!.board.cards.Contains(this) || ownerPlayer.weapons.cards.Contains(this);

    // A summoned card has the setId of the card that summoned it, so the key needs the set from the definition.
    public string AudioDataKey => $"{definition.cardSetID}_{cardId.id}";

    public void SetupRuntimeAbilities()
    {
        abilities.EnsureCapacity(abilities.Count + definition.abilityData.Count);
        var insertIndex = 0;
        foreach (var data in definition.abilityData)
        {
            var ability = new RuntimeAbility(data);
            if (ability.effect != null) abilities.Insert(insertIndex++, ability);
        }
    }

    public void SetUp(List<Stat> statsToCopy, List<RuntimePassive> keywordsToCopy)
    {
        foreach (var stat in statsToCopy) AddStat(new Stat(stat));
        foreach (var keyword in keywordsToCopy)
            AddKeyword(keyword.passiveId, keyword.duration, manuelUpdate: true, delay: 0);
        NotifyKeywordUpdated();
        SetupRuntimeAbilities();
    }

    public void AddAbility(RuntimeAbility ability)
    {
        abilities.Add(ability);
        _triggers = triggers.With(ability.triggerType);
        if (ownerPlayer != null)
            ownerPlayer.triggersOfGainedAbilities = ownerPlayer.triggersOfGainedAbilities.With(ability.triggerType);
    }

    public void AddStat(Stat stat)
    {
        stat.owner = this;
        stat.name = environment.tables.GetCardStat(stat.statId).cardStatType;
        stats[stat.statId] = stat;
    }

    public void SetDefaultPassives()
    {
        if (cardType != CardTypesEnum.Fighter) return;

        if (FindKeyword(CardPassivesEnum.Eager) is { delay: 0 } eager)
        {
            if (eager.IsPermanent()) eager.duration = 1;
            mayHaveDelayedOrTemporaryKeywords = true;
            if (FindKeyword(CardPassivesEnum.Sleep) is { delay: 0 } sleep) RemoveKeyword(sleep, manuelUpdate: false);
        }
        else if (!HasKeyword(CardPassivesEnum.Sleep))
        {
            AddKeyword((int)CardPassivesEnum.Sleep, duration: 1, manuelUpdate: true, delay: 0);
        }
    }

    public bool HasKeyword(CardPassivesEnum keyword) => FindKeyword(keyword) is { delay: 0 };

    public bool HasLostAllAbilities => abilities.Count == 0 && definition.abilityData.Count > 0;

    public bool IsPermanentlyStunned => FindKeyword(CardPassivesEnum.Stun)?.IsPermanent() == true;

    /// <param name="manuelUpdate">Whether the caller calls <see cref="NotifyKeywordUpdated"/> itself.</param>
    /// <returns>The new keyword, even if it was not added to the card.</returns>
    public RuntimePassive AddKeyword(int keyword, int duration, bool manuelUpdate, int delay)
    {
        var newKeyword = new RuntimePassive(keyword, duration, delay);
        var kind = (CardPassivesEnum)keyword;
        if (kind == CardPassivesEnum.Alpha) AlphaAdded(add: true);
        if (kind == CardPassivesEnum.Beta) BetaAdded(add: true);
        if (kind == CardPassivesEnum.Eager && FindKeyword(CardPassivesEnum.Sleep) != null)
            RemoveKeyword(CardPassivesEnum.Sleep);

        if (FindKeyword(kind) == null)
        {
            AddKeywordUnconditionally(newKeyword);
        }
        else if (kind == CardPassivesEnum.Stun && ShouldNewStunOverriedOldStun(duration))
        {
            RemoveKeyword(CardPassivesEnum.Stun);
            AddKeywordUnconditionally(newKeyword);
        }

        if (!manuelUpdate) NotifyKeywordUpdated();
        return newKeyword;
    }

    public void RemoveKeyword(RuntimePassive? keyword, bool manuelUpdate)
    {
        if (keyword == null || !keywords.Remove(keyword)) return;

        var kind = (CardPassivesEnum)keyword.passiveId;
        if (kind is CardPassivesEnum.Alpha or CardPassivesEnum.Beta && FindKeyword(kind) == null)
        {
            if (kind == CardPassivesEnum.Alpha) AlphaAdded(add: false);
            else BetaAdded(add: false);
        }
        if (!manuelUpdate) NotifyKeywordUpdated();
    }

    public void RemoveKeyword(CardPassivesEnum keyword)
    {
        while (FindKeyword(keyword) is { } found) RemoveKeyword(found, manuelUpdate: true);
        NotifyKeywordUpdated();
    }

    public bool ShouldNewStunOverriedOldStun(int _newDuration)
    {
        var oldStun = FindKeyword(CardPassivesEnum.Stun);
        if (oldStun == null) return true;
        return !oldStun.IsPermanent() && (_newDuration == RuntimePassive.PERMANENT || oldStun.duration < _newDuration);
    }

    public void AlphaAdded(bool add) => SetAura(ref AlphaAbility, EffectTarget.Card_Player_All, add);

    public void BetaAdded(bool add) => SetAura(ref BetaAbility, EffectTarget.Card_Self_AdjacentOfTarget, add);

    public void NotifyKeywordUpdated() => onKeywordUpdated?.Invoke();

    public void OnCardMovedZone(RuntimeZone _zone)
    {
        if (_zone.zoneType == GameZonesEnum.Hand) OnCardMovedToHand?.Invoke(this);
        else if (_zone.zoneType == GameZonesEnum.Board) OnCardMovedToBoard?.Invoke(this);
        else if (_zone.zoneType == GameZonesEnum.Graveyard) OnCardMovedToGraveyard?.Invoke(this);
    }

    public void EndTurn()
    {
        UpdateStatDurations();
        UpdateKeywordDuration();
    }

    public void UpdateStatDurations()
    {
        foreach (var stat in stats.Values) stat.OnEndTurn();
    }

    public void UpdateKeywordDuration()
    {
        if (!mayHaveDelayedOrTemporaryKeywords) return;
        mayHaveDelayedOrTemporaryKeywords = false;
        List<RuntimePassive>? expired = null;
        for (var i = 0; i < keywords.Count; i++)
        {
            var keyword = keywords[i];
            mayHaveDelayedOrTemporaryKeywords |= keyword.IsDelayedOrTemporary;
            if (keyword.delay > 0)
            {
                if (--keyword.delay == 0) NotifyKeywordUpdated();
            }
            else if (!keyword.IsPermanent() && --keyword.duration <= 0)
            {
                (expired ??= []).Add(keyword);
            }
        }
        if (expired == null) return;

        foreach (var keyword in expired)
        {
            var kind = (CardPassivesEnum)keyword.passiveId;
            if (kind is CardPassivesEnum.Block or CardPassivesEnum.Alpha)
                RemoveKeyword(kind);
            else
                // The aura of Beta outlasts its keyword. RemoveKeyword would also remove the aura.
                keywords.Remove(keyword);
        }
        NotifyKeywordUpdated();
    }

    /// <summary>
    /// Called after <see cref="EndTurn"/> at the end of the owner's turn. A stun with one turn left would last only for
    /// the opponent's next turn, in which the fighter cannot attack anyway.
    /// </summary>
    internal void EndExpiringStun()
    {
        if (FindKeyword(CardPassivesEnum.Stun) is { delay: 0, duration: 1 } expiringStun)
            RemoveKeyword(expiringStun, manuelUpdate: false);
    }

    public void LoadAudioCardData() => loadedAudioData ??= environment.LoadInGameAudioData(AudioDataKey);

    public void RemoveAudioCardReference()
    {
        if (loadedAudioData != null) environment.RemoveInGameAudioUse(loadedAudioData);
        else environment.LogWarning($"a ingame audio reference was tried to remove but was null, Key: {AudioDataKey}");
    }

    /// <summary>Without Stun and Sleep, which have negative ids.</summary>
    public List<int> GetPassivesIds() => [.. keywords.Select(keyword => keyword.passiveId).Where(id => id > 0)];

    public List<string> GetTriggersIds() => abilities.ConvertAll(ability => ability.triggerType.ToString());

    public List<int> GetKeywordIds() => abilities.ConvertAll(ability => (int)ability.abilityEffectType);

    public void ResetStatChangeValues()
    {
        displayStatChange = true;
        attackStatLerpTime = 0;
        lifeStatLerpTime = 0;
    }

    void IStatOwner.OnStatChanged(Stat stat, int oldValue, RuntimeCard? cause)
    {
        if (checksForDeath) effectSolver!.DestroyIfConditionsMet(this, stat);
        if (firesStatTriggers) effectSolver!.OnCardStatChanged(this, stat, oldValue, cause);
    }

    internal RuntimePassive? FindKeyword(CardPassivesEnum keyword)
    {
        EnsureSetUp();
        if (!currentAndLostKeywords.Contains(keyword)) return null;
        foreach (var candidate in keywords)
            if (candidate.passiveId == (int)keyword)
                return candidate;
        return null;
    }

    internal void AddKeywordUnconditionally(RuntimePassive keyword)
    {
        keywords.Add(keyword);
        currentAndLostKeywords = currentAndLostKeywords.With((CardPassivesEnum)keyword.passiveId);
        mayHaveDelayedOrTemporaryKeywords |= keyword.IsDelayedOrTemporary;
    }

    Card FindDefinition() =>
        cardReference?.card ?? throw new InvalidOperationException($"Card {cardId.id} is not in the catalogue.");

    void EnsureSetUp()
    {
        if (!needsSetUp) return;
        needsSetUp = false;
        SetUp(definition.stats, definition.keywords);
    }

    void SetAura(ref RuntimeAbility? aura, EffectTarget target, bool add)
    {
        if (add)
        {
            if (aura != null) return;
            aura = RuntimeAbility.CreateAura(target);
            AddAbility(aura);
        }
        else if (aura != null)
        {
            var removedAura = aura;
            aura = null;
            abilities.Remove(removedAura);
            removedAura.effect?.ClearEffect();
        }
    }
}
