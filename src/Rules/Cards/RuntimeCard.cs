using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>A card in a match.</summary>
public sealed class RuntimeCard(IMatchEnvironment environment) : IStatOwner
{
    public CardID cardId;

    /// <summary>Identifies the card within the match. It is the same on every copy of the match.</summary>
    public int instanceId;

    /// <summary>The position on the board, counted from the left.</summary>
    public int boardIndex;

    /// <summary>
    /// The position that the screen shows. It changes as soon as the player drags another fighter over the board.
    /// </summary>
    public int placementIndex;

    public OrderedMap<int, Stat> stats { get { EnsureSetUp(); return field ??= new(); } }
    public NamedStats namedStats => new(stats);
    public Stat attack => namedStats[CardStatsEnum.Attack];
    public Stat life => namedStats[CardStatsEnum.Life];

    /// <summary>To add a keyword, call <see cref="AddKeyword"/>.</summary>
    public List<RuntimePassive> keywords { get { EnsureSetUp(); return field ??= []; } }

    public IReadOnlyList<RuntimeAbility> runtimeAbilities => abilities;
    public PlayerInfo? ownerPlayer;

    /// <summary>Whether the card was drawn into a full hand. The player sees it before it is discarded.</summary>
    public bool markForDeath;

    /// <summary>Whether the screen shows for a moment how much the card's Life has changed.</summary>
    public bool displayStatChange = true;

    /// <summary>The seconds in which the screen counts from the old Attack or Life to the new one.</summary>
    public float attackStatLerpTime;
    public float lifeStatLerpTime;

    /// <summary>Whether an ability has given this weapon to a hero for one turn only.</summary>
    public bool weapon_isTurnBuff;

    /// <summary>The sounds of the card, once they are loaded.</summary>
    public object? loadedAudioData;

    /// <summary>The abilities that the keywords Alpha and Beta give to the card.</summary>
    public RuntimeAbility? AlphaAbility;
    public RuntimeAbility? BetaAbility;

    /// <summary>How often the fighter has attacked in this turn.</summary>
    public int attackCount;

    /// <summary>Whether the card has died. Later changes of its Life must not kill it again.</summary>
    internal bool isDead;

    /// <summary>
    /// Whether the stats, keywords and abilities still have to be copied from the definition. This happens at the first
    /// access, because most cards of a deck are never drawn.
    /// </summary>
    internal bool needsSetUp;

    /// <summary>The rules engine that removes the card when its Life is gone. Null until the card is in play.</summary>
    internal EffectSolver? deathSolver;

    /// <summary>
    /// The rules engine that fires the card's abilities when its stats change. Null until the card is in play.
    /// </summary>
    internal EffectSolver? abilitySolver;

    EnumSet<TriggerTypes>? _triggers;

    /// <summary>
    /// All keywords that the card has or had. For any other keyword, <see cref="FindKeyword"/> needs no search.
    /// </summary>
    EnumSet<CardPassivesEnum> keywordsSoFar;

    /// <summary>False only if no keyword is delayed or temporary.</summary>
    bool mayHaveTimedKeywords;

    const int UnknownSet = -1;
    int _setid = UnknownSet;

    public event Action<RuntimeCard>? OnCardMovedToHand;
    public event Action<RuntimeCard>? OnCardMovedToBoard;
    public event Action<RuntimeCard>? OnCardMovedToGraveyard;
    public event Action? onKeywordUpdated;

    internal readonly IMatchEnvironment environment = environment;

    public FullCatalogCard? cardReference => field ??= environment.GetFullCatalogCard(cardId);

    /// <summary>The definition from the catalogue.</summary>
    public Card definition => field ??= FindDefinition();

    public CardTypesEnum cardType => definition.cardType?.cardTypeEnum ?? CardTypesEnum.None;

    public int setId
    {
        get => _setid == UnknownSet ? _setid = definition.cardSetID : _setid;
        set => _setid = value;
    }

    /// <summary>To add an ability, call <see cref="AddAbility"/>.</summary>
    internal List<RuntimeAbility> abilities { get { EnsureSetUp(); return field ??= []; } }

    /// <summary>The triggers of all abilities that the card has or had.</summary>
    internal EnumSet<TriggerTypes> triggers => _triggers ??= definition.triggers;

    /// <summary>Whether the card is on the board or is the weapon of its owner's hero.</summary>
    public bool IsInPlay => ownerPlayer!.board.cards.Contains(this) || ownerPlayer.weapons.cards.Contains(this);

    /// <summary>
    /// The key of the card's sounds. It contains the set from the definition, because a summoned card takes over the
    /// <see cref="setId"/> of the card that summons it.
    /// </summary>
    public string AudioDataKey => $"{definition.cardSetID}_{cardId.id}";

    public void SetupRuntimeAbilities()
    {
        // Most cards have one ability, but a new list would allocate space for four.
        abilities.EnsureCapacity(abilities.Count + definition.abilityData.Count);
        var position = 0;
        foreach (var data in definition.abilityData)
        {
            var ability = new RuntimeAbility(data);
            if (ability.effect != null) abilities.Insert(position++, ability);
        }
    }

    /// <summary>Copies stats and keywords from a definition or another card, and creates the abilities.</summary>
    public void SetUp(List<Stat> fromStats, List<RuntimePassive> fromKeywords)
    {
        foreach (var stat in fromStats) AddStat(new Stat(stat));
        foreach (var keyword in fromKeywords)
            AddKeyword(keyword.passiveId, keyword.duration, manuelUpdate: true, delay: 0);
        NotifyKeywordUpdated();
        SetupRuntimeAbilities();
    }

    /// <summary>Gives the card an ability that its definition lacks.</summary>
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
    /// Lets a new fighter on the board sleep until the end of the turn. A fighter with the keyword Eager stays awake
    /// instead, and loses this keyword at the end of the turn.
    /// </summary>
    public void SetDefaultPassives()
    {
        if (cardType != CardTypesEnum.Fighter) return;

        if (HasKeyword(CardPassivesEnum.Eager))
        {
            var eager = FindKeyword(CardPassivesEnum.Eager)!;
            if (eager.IsPermanent()) eager.duration = 1;
            mayHaveTimedKeywords = true;
            if (HasKeyword(CardPassivesEnum.Sleep))
                RemoveKeyword(FindKeyword(CardPassivesEnum.Sleep), manuelUpdate: false);
        }
        else if (!HasKeyword(CardPassivesEnum.Sleep))
        {
            AddKeyword((int)CardPassivesEnum.Sleep, duration: 1, manuelUpdate: true, delay: 0);
        }
    }

    public bool HasKeyword(CardPassivesEnum keyword) => FindKeyword(keyword) is { delay: 0 };

    /// <summary>Whether the card has lost all its abilities.</summary>
    public bool IsPurified => abilities.Count == 0 && definition.abilityData.Count > 0;

    public bool IsPermanentlyStunned => FindKeyword(CardPassivesEnum.Stun)?.IsPermanent() == true;

    /// <param name="manuelUpdate">Whether the caller calls <see cref="NotifyKeywordUpdated"/> itself.</param>
    /// <returns>The new keyword. It is not on the card if the card has kept an older one of the same kind.</returns>
    public RuntimePassive AddKeyword(int keyword, int duration, bool manuelUpdate, int delay)
    {
        var newKeyword = new RuntimePassive(keyword, duration, delay);
        var kind = (CardPassivesEnum)keyword;
        if (kind == CardPassivesEnum.Alpha) AlphaAdded(true);
        if (kind == CardPassivesEnum.Beta) BetaAdded(true);
        if (kind == CardPassivesEnum.Eager && FindKeyword(CardPassivesEnum.Sleep) != null)
            RemoveKeyword(CardPassivesEnum.Sleep);

        if (FindKeyword(kind) == null)
        {
            AddKeywordWithoutCheck(newKeyword);
        }
        else if (kind == CardPassivesEnum.Stun && ShouldNewStunOverriedOldStun(duration))
        {
            RemoveKeyword(CardPassivesEnum.Stun);
            AddKeywordWithoutCheck(newKeyword);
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

    /// <summary>A new stun replaces the old one only if it lasts longer.</summary>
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
        if (!mayHaveTimedKeywords) return;
        mayHaveTimedKeywords = false;
        List<RuntimePassive>? expired = null;
        for (var i = 0; i < keywords.Count; i++)
        {
            var keyword = keywords[i];
            mayHaveTimedKeywords |= keyword.IsDelayedOrTemporary;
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
            // If one Block or Alpha expires, the card loses all keywords of that kind. This also ends the aura of Alpha,
            // but the aura of Beta stays.
            if ((CardPassivesEnum)keyword.passiveId is var kind and (CardPassivesEnum.Block or CardPassivesEnum.Alpha))
                RemoveKeyword(kind);
            keywords.Remove(keyword);
        }
        NotifyKeywordUpdated();
    }

    /// <summary>
    /// At the end of the owner's turn, ends a stun that has only the opponent's turn left. The fighter could not
    /// attack in that turn anyway.
    /// </summary>
    internal void EndExpiringStun()
    {
        if (FindKeyword(CardPassivesEnum.Stun) is { delay: 0, duration: 1 } expiringStun)
            RemoveKeyword(expiringStun, manuelUpdate: false);
    }

    public void LoadAudioCardData() => loadedAudioData ??= environment.LoadInGameAudioData(AudioDataKey);

    /// <summary>Releases the card's sounds, so that they can be unloaded.</summary>
    public void RemoveAudioCardReference()
    {
        if (loadedAudioData != null) environment.RemoveInGameAudioUse(loadedAudioData);
        else environment.LogWarning($"a ingame audio reference was tried to remove but was null, Key: {AudioDataKey}");
    }

    /// <summary>
    /// The ids of the keywords that are shown on the card. Stun and Sleep have negative ids and are not included.
    /// </summary>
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
        deathSolver?.DestroyIfConditionsMet(this, stat);
        abilitySolver?.OnCardStatChanged(this, stat, before, cause);
    }

    internal RuntimePassive? FindKeyword(CardPassivesEnum keyword)
    {
        EnsureSetUp();
        if (!keywordsSoFar.Contains(keyword)) return null;
        foreach (var candidate in keywords)
            if (candidate.passiveId == (int)keyword)
                return candidate;
        return null;
    }

    /// <summary>Adds a keyword even if the card already has it.</summary>
    internal void AddKeywordWithoutCheck(RuntimePassive keyword)
    {
        keywords.Add(keyword);
        keywordsSoFar = keywordsSoFar.With((CardPassivesEnum)keyword.passiveId);
        mayHaveTimedKeywords |= keyword.IsDelayedOrTemporary;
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
