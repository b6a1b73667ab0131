using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>One card in one copy of a match.</summary>
public sealed class RuntimeCard(IMatchEnvironment environment) : IStatOwner
{
    public CardID cardId;

    /// <summary>The same on every copy of the match.</summary>
    public int instanceId;

    /// <summary>Its position on the board.</summary>
    public int boardIndex;

    /// <summary>The slot that it is shown in.</summary>
    public int placementIndex;
    public OrderedMap<int, Stat> stats { get { ReadDefinition(); return field ??= new(); } }
    public NamedStats namedStats => new(stats);
    public Stat attack => namedStats[CardStatsEnum.Attack];
    public Stat life => namedStats[CardStatsEnum.Life];

    /// <summary>New ones come through <see cref="AddKeyword"/>.</summary>
    public List<RuntimePassive> keywords { get { ReadDefinition(); return field ??= []; } }
    public IReadOnlyList<RuntimeAbility> runtimeAbilities => abilities;
    public PlayerInfo? ownerPlayer;

    /// <summary>Drawn into a full hand: it is shown, then discarded.</summary>
    public bool markForDeath;

    /// <summary>Whether a change of its numbers is animated, and over how many seconds.</summary>
    public bool displayStatChange = true;
    public float attackStatLerpTime;
    public float lifeStatLerpTime;

    /// <summary>A weapon that was given for one turn.</summary>
    public bool weapon_isTurnBuff;

    /// <summary>The handle of the loaded sounds.</summary>
    public object? loadedAudioData;

    /// <summary>The auras that the keywords Alpha and Beta add.</summary>
    public RuntimeAbility? AlphaAbility;
    public RuntimeAbility? BetaAbility;

    /// <summary>Blows that it has struck in this turn.</summary>
    public int blows;

    /// <summary>It died on this copy and must not die again, whatever still happens to its stats.</summary>
    internal bool isDead;

    /// <summary>Most cards of a deck never leave it: what a card can do is read from its definition when something first asks for it.</summary>
    internal bool isUnread;

    /// <summary>The engines in which changes of its stats let it die and set off its abilities; none before it is in play.</summary>
    internal EffectSolver? mortalIn;
    internal EffectSolver? answersIn;

    EnumSet<TriggerTypes>? _triggers;

    /// <summary>Every keyword that it has had. Most have never been on it, and are asked for all the time.</summary>
    EnumSet<CardPassivesEnum> knownKeywords;

    /// <summary>A keyword on it comes later or wears off.</summary>
    bool keywordsChangeWithTime;

    const int SetNotRead = -1;
    int _setid = SetNotRead;

    public event Action<RuntimeCard>? OnCardMovedToHand;
    public event Action<RuntimeCard>? OnCardMovedToBoard;
    public event Action<RuntimeCard>? OnCardMovedToGraveyard;
    public event Action? onKeywordUpdated;

    internal readonly IMatchEnvironment environment = environment;

    public FullCatalogCard? cardReference => field ??= environment.GetFullCatalogCard(cardId);

    /// <summary>The definition; only cards of the catalogue come into a match.</summary>
    public Card definition => field ??= FindDefinition();

    public CardTypesEnum cardType => definition.cardType?.cardTypeEnum ?? CardTypesEnum.None;

    public int setId
    {
        get => _setid == SetNotRead ? _setid = definition.cardSetID : _setid;
        set => _setid = value;
    }

    /// <summary>The abilities themselves. New ones come through <see cref="AddAbility"/>.</summary>
    internal List<RuntimeAbility> abilities { get { ReadDefinition(); return field ??= []; } }

    /// <summary>All that its abilities wait for. What a purified card has lost is still among it.</summary>
    internal EnumSet<TriggerTypes> triggers => _triggers ??= definition.triggers;

    /// <summary>It is on the board, or its owner's weapon.</summary>
    public bool IsInPlay => ownerPlayer!.board.cards.Contains(this) || ownerPlayer.weapons.cards.Contains(this);

    /// <summary>It sounds like itself, also while it belongs to its summoner's set.</summary>
    public string AudioDataKey => $"{definition.cardSetID}_{cardId.id}";

    public void SetupRuntimeAbilities()
    {
        // Most cards have one, and never get another.
        abilities.EnsureCapacity(abilities.Count + definition.abilityData.Count);
        var position = 0;
        foreach (var data in definition.abilityData)
        {
            var ability = new RuntimeAbility(data);
            if (ability.effect != null) abilities.Insert(position++, ability);
        }
    }

    /// <summary>Takes its stats, keywords and abilities from a definition, or from another instance's.</summary>
    public void SetUp(List<Stat> fromStats, List<RuntimePassive> fromKeywords)
    {
        foreach (var stat in fromStats) AddStat(new Stat(stat));
        foreach (var keyword in fromKeywords) AddKeyword(keyword.passiveId, keyword.duration, manuelUpdate: true, delay: 0);
        NotifyKeywordUpdated();
        SetupRuntimeAbilities();
    }

    /// <summary>Gives it an ability that is not printed on it.</summary>
    public void AddAbility(RuntimeAbility ability)
    {
        abilities.Add(ability);
        _triggers = triggers.With(ability.triggerType);
        if (ownerPlayer != null) ownerPlayer.addedTriggers = ownerPlayer.addedTriggers.With(ability.triggerType);
    }

    public void AddStat(Stat stat)
    {
        stat.owner = this;
        stat.name = environment.tables.GetCardStat(stat.statId).cardStatType;
        stats[stat.statId] = stat;
    }

    /// <summary>
    /// What a fighter brings to the board: it sleeps until the next turn end, unless it is Eager, which then lasts as long.
    /// </summary>
    public void SetDefaultPassives()
    {
        if (cardType != CardTypesEnum.Fighter) return;

        if (HasKeyword(CardPassivesEnum.Eager))
        {
            var eager = FindKeyword(CardPassivesEnum.Eager)!;
            if (eager.IsPermanent()) eager.duration = 1;
            keywordsChangeWithTime = true;
            if (HasKeyword(CardPassivesEnum.Sleep)) RemoveKeyword(FindKeyword(CardPassivesEnum.Sleep), manuelUpdate: false);
        }
        else if (!HasKeyword(CardPassivesEnum.Sleep))
        {
            AddKeyword((int)CardPassivesEnum.Sleep, duration: 1, manuelUpdate: true, delay: 0);
        }
    }

    public bool HasKeyword(CardPassivesEnum keyword) => FindKeyword(keyword) is { delay: 0 };

    /// <summary>It had abilities, and somebody has taken them all.</summary>
    public bool IsPurified => abilities.Count == 0 && definition.abilityData.Count > 0;

    public bool IsStunnedForGood => FindKeyword(CardPassivesEnum.Stun)?.IsPermanent() == true;

    /// <summary>Answers with the new keyword even when the card keeps the one that it had.</summary>
    public RuntimePassive AddKeyword(int keyword, int duration, bool manuelUpdate, int delay)
    {
        var added = new RuntimePassive(keyword, duration, delay);
        var kind = (CardPassivesEnum)keyword;
        if (kind == CardPassivesEnum.Alpha) AlphaAdded(true);
        if (kind == CardPassivesEnum.Beta) BetaAdded(true);
        if (kind == CardPassivesEnum.Eager && FindKeyword(CardPassivesEnum.Sleep) != null) RemoveKeyword(CardPassivesEnum.Sleep);

        if (FindKeyword(kind) == null)
        {
            Hold(added);
        }
        else if (kind == CardPassivesEnum.Stun && ShouldNewStunOverriedOldStun(duration))
        {
            RemoveKeyword(CardPassivesEnum.Stun);
            Hold(added);
        }

        if (!manuelUpdate) NotifyKeywordUpdated();
        return added;
    }

    public void RemoveKeyword(RuntimePassive? keyword, bool manuelUpdate)
    {
        if (keyword == null || !keywords.Remove(keyword)) return;

        var kind = (CardPassivesEnum)keyword.passiveId;
        if (kind is CardPassivesEnum.Alpha or CardPassivesEnum.Beta && FindKeyword(kind) == null)
        {
            if (kind == CardPassivesEnum.Alpha) AlphaAdded(false);
            else BetaAdded(false);
        }
        if (!manuelUpdate) NotifyKeywordUpdated();
    }

    public void RemoveKeyword(CardPassivesEnum keyword)
    {
        while (FindKeyword(keyword) is { } found) RemoveKeyword(found, manuelUpdate: true);
        NotifyKeywordUpdated();
    }

    /// <summary>A stun gives way only to one that outlasts it.</summary>
    public bool ShouldNewStunOverriedOldStun(int _newDuration)
    {
        var old = FindKeyword(CardPassivesEnum.Stun);
        if (old == null) return true;
        return !old.IsPermanent() && (_newDuration == RuntimePassive.PERMANENT || old.duration < _newDuration);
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
        if (!keywordsChangeWithTime) return;
        keywordsChangeWithTime = false;
        List<RuntimePassive>? expired = null;
        for (var i = 0; i < keywords.Count; i++)
        {
            var keyword = keywords[i];
            keywordsChangeWithTime |= keyword.ChangesWithTime;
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
            // Beta is left out: its aura outlives the keyword.
            if ((CardPassivesEnum)keyword.passiveId is var kind and (CardPassivesEnum.Block or CardPassivesEnum.Alpha)) RemoveKeyword(kind);
            keywords.Remove(keyword);
        }
        NotifyKeywordUpdated();
    }

    /// <summary>
    /// After a turn of its owner a stun has cost it what it could. One that would be over before the next would only look as if it cost more.
    /// </summary>
    internal void ShakeOffStun()
    {
        if (FindKeyword(CardPassivesEnum.Stun) is { delay: 0, duration: 1 } spent) RemoveKeyword(spent, manuelUpdate: false);
    }

    public void LoadAudioCardData() => loadedAudioData ??= environment.LoadInGameAudioData(AudioDataKey);

    /// <summary>Gives one use of the sounds back. The card keeps the handle and loads them only once.</summary>
    public void RemoveAudioCardReference()
    {
        if (loadedAudioData != null) environment.RemoveInGameAudioUse(loadedAudioData);
        else environment.LogWarning($"a ingame audio reference was tried to remove but was null, Key: {AudioDataKey}");
    }

    /// <summary>The keywords to show; Stun and Sleep are states.</summary>
    public List<int> GetPassivesIds() => [.. keywords.Select(keyword => keyword.passiveId).Where(id => id > 0)];

    public List<string> GetTriggersIds() => abilities.ConvertAll(ability => ability.triggerType.ToString());

    public List<int> GetKeywordIds() => abilities.ConvertAll(ability => (int)ability.abilityEffectType);

    public void ResetStatChangeValues()
    {
        displayStatChange = true;
        attackStatLerpTime = 0;
        lifeStatLerpTime = 0;
    }

    void IStatOwner.OnStatChanged(Stat stat, int before, RuntimeCard? cause)
    {
        mortalIn?.CheckDestroyConditions(this, stat);
        answersIn?.OnCardStatChanged(this, stat, before, cause);
    }

    internal RuntimePassive? FindKeyword(CardPassivesEnum keyword)
    {
        ReadDefinition();
        if (!knownKeywords.Contains(keyword)) return null;
        foreach (var held in keywords)
            if (held.passiveId == (int)keyword)
                return held;
        return null;
    }

    /// <summary>Puts a keyword on it, even beside another of its kind.</summary>
    internal void Hold(RuntimePassive keyword)
    {
        keywords.Add(keyword);
        knownKeywords = knownKeywords.With((CardPassivesEnum)keyword.passiveId);
        keywordsChangeWithTime |= keyword.ChangesWithTime;
    }

    Card FindDefinition() => cardReference?.card ?? throw new InvalidOperationException($"Card {cardId.id} is not in the catalogue.");

    void ReadDefinition()
    {
        if (!isUnread) return;
        isUnread = false;
        SetUp(definition.stats, definition.keywords);
    }

    void SetAura(ref RuntimeAbility? aura, EffectTarget target, bool add)
    {
        if (add)
        {
            if (aura != null) return;
            aura = RuntimeAbility.Aura(target);
            AddAbility(aura);
        }
        else if (aura != null)
        {
            var removed = aura;
            aura = null;
            abilities.Remove(removed);
            removed.effect?.ClearEffect();
        }
    }
}
