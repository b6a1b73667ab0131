using Korvu.Audio;
using Korvu.Engine.Tweens;
using Korvu.FTUE.Events;
using Korvu.FX;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>A fighter on the board, and the base class of heroes and power buttons.</summary>
public partial class BoardCreature : Component, IActorView
{
    static readonly (CardPassivesEnum Keyword, string EffectName)[] KeywordEffects =
    [
        (CardPassivesEnum.Eager, "FX_Card_Abillity_Charge"), (CardPassivesEnum.Guardian, "FX_Card_Ability_Guardian"),
        (CardPassivesEnum.Stealth, "FX_Card_Ability_Stealth"),
        (CardPassivesEnum.Block, "FX_Card_Ability_Block_Looping"),
        (CardPassivesEnum.Speedy, "FX_Card_Ability_Speedy"), (CardPassivesEnum.Mastery, "FX_Card_Mastery_01"),
        (CardPassivesEnum.Stun, "FX_Card_Stun"), (CardPassivesEnum.Sleep, "FX_Card_Sleeping"),
    ];

    public SceneObject? sleepingParticles, landingParticle;
    public SceneObject? targetOptionParticle, targetSelectedParticle;

    /// <summary>Shown on the attacker while its targeting arrow is visible.</summary>
    public SceneObject? targetWithParticle;

    public PlayerInfo? ownerPlayer;
    public FightTargetingArrow? fightTargetingArrow;
    public CardRenderBoard cardRender = null!;
    public SceneObject shadow = null!;
    public List<SceneObject> parentedFX = [];
    public SceneObject? selectATargetText;

    /// <summary>How often the fighter has attacked in this turn.</summary>
    public int attacksTaken;

    /// <summary>Whether the player can select the fighter with the current targeting arrow.</summary>
    public bool isTargeted;

    protected bool targetingStarted, previewOpened;
    bool firstTimeSpawned = true;

    /// <summary>The fighter's place in its row. Not set until the row has been arranged.</summary>
    Vector3 homePosition;

    OverrideFrame currentOverrideFrame = OverrideFrame.None;
    readonly Dictionary<CardPassivesEnum, SceneObject> allActivePassiveParticles = [];

    /// <summary>The fighter's card, or the hero's weapon. Null for power buttons and unarmed heroes.</summary>
    public RuntimeCard? card { get; protected set; }

    public Stat? AttackStat { get; private set; }

    public Stat? HealthStat { get; private set; }

    Vector3 IBoardCreature.position => this.IsAlive() ? Object.Position : homePosition;

    Quaternion IBoardCreature.rotation => this.IsAlive() ? Object.Rotation : Quaternion.Identity;

    protected static GameState State => GameplayService.gameState;

    protected static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    void IBoardCreature.PlayFX(string name) => PlayFX(name);

    public virtual void PopulateWithInfo(RuntimeCard newCard)
    {
        card = newCard;
        cardRender.SetOverrideFrame(currentOverrideFrame = GetOverrideFrame());
        cardRender.RenderCard(newCard.cardId).Forget();
        (AttackStat, HealthStat) =
            (newCard.namedStats.GetOrNull(CardStatsEnum.Attack), newCard.namedStats.GetOrNull(CardStatsEnum.Life));
        if (AttackStat is not null)
            AttackStat.onValueChanged += OnAttackStatChanged;
        if (HealthStat is not null)
            HealthStat.onValueChanged += OnHealthStatChanged;
        cardRender.SetAttack(AttackStat?.effectiveValue ?? 0, lerpTime: 0);
        cardRender.SetLife(HealthStat?.effectiveValue ?? 0, displayStatChange: true, lerpTime: 0);
        newCard.SetDefaultPassives();
        OnKeywordUpdated();
        newCard.onKeywordUpdated += OnKeywordUpdated;
    }

    public virtual void OnStartTurn()
    {
        card?.ResetStatChangeValues();
        if (ownerPlayer is not null)
            attacksTaken = 0;
        RefreshKeywords();
        SetHighlightingEnabled(CardPlayable(checkEndTurnAction: true));
    }

    public virtual void OnEndTurn() => CancelTargetingArrows();

    public void IncreaseAttackTakenCount() => attacksTaken++;

    public void ResetAttackCount() => attacksTaken = 0;

    public void SetHomePosition(Vector3 home, bool forceMove)
    {
        homePosition = home;
        CardAnimation.MoveCreatureToHomePosition(Object, home, forceMove,
            finishedMovement: firstTimeSpawned ? ShowLandingDust : null, _playedAnimation: false);
        firstTimeSpawned = false;
    }

    internal float Scale { get; set; } = 1;

    internal Vector3 HomePosition => homePosition;

    public virtual void SetHighlightingEnabled(bool enabled)
    {
        if (ownerPlayer != State.currentPlayer)
            return;
        cardRender.EnableHighlight(enabled);
        if (card?.HasKeyword(CardPassivesEnum.Guardian) == true)
            EventManager.Fire(this, new Au_ProvokeHighlighting());
        else
            EventManager.Fire(this, new Au_GenericHighlighting());
    }

    public void SetTargetedHighlight(bool directTarget)
    {
        targetSelectedParticle?.SetActive(directTarget);
        targetOptionParticle?.SetActive(!directTarget && isTargeted);
    }

    public virtual void ShowPreview()
    {
        if (card is null)
            return;
        previewOpened = true;
        Screen.ShowPreviewCard?.Invoke(card);
        EventManager.Fire(this, new PlayerPreviewedBoardCreature(card));
    }

    /// <summary>Hides the preview at the player's next tap.</summary>
    public virtual void HidePreview() => PreviewHider?.Invoke(onNextTap: () =>
    {
        previewOpened = false;
        CancelTargetingArrows();
        Screen.boardTargeting = false;
    });

    protected void ClosePreviewIfOpen()
    {
        if (!previewOpened)
            return;
        previewOpened = false;
        PreviewHider?.Invoke();
    }

    protected virtual GameplayUIManager.PreviewHider? PreviewHider => Screen.HidePreviewCard;

    public void DeActivateAllParticles()
    {
        foreach (var effect in allActivePassiveParticles.Values)
            if (effect.IsAlive())
                effect.SetActive(false);
        allActivePassiveParticles.Clear();
    }

    public void StopSleepingParticles()
    {
        sleepingParticles?.SetActive(false);
        EventManager.Fire(this, new Au_StopSleepingZs());
    }

    public SceneObject? PlayFX(string name)
    {
        if (!this.IsAlive())
            return null;
        if (parentedFX.Find(effect => effect.Name == name) is { } existingEffect)
        {
            existingEffect.SetActive(true);
            return existingEffect;
        }
        if (FXService.Instance?.EmitFX(name, Object.Position, Object, _rotation: null, _aliveTime: -1)
            is not { } newEffect)
            return null;
        newEffect.Position = Object.Position;
        newEffect.LocalRotation = Object.LocalRotation;
        return newEffect;
    }

    public OverrideFrame GetOverrideFrame() =>
        (card?.HasKeyword(CardPassivesEnum.Guardian), card?.HasKeyword(CardPassivesEnum.Tough)) switch
        {
            (true, true) => OverrideFrame.ToughGuardian,
            (_, true) => OverrideFrame.Tough,
            (true, _) => OverrideFrame.Guardian,
            _ => OverrideFrame.None,
        };

    protected override void OnDestroy()
    {
        if (AttackStat is not null)
            AttackStat.onValueChanged -= OnAttackStatChanged;
        if (HealthStat is not null)
            HealthStat.onValueChanged -= OnHealthStatChanged;
        if (card is not null)
            card.onKeywordUpdated -= OnKeywordUpdated;
        Object.KillTweens();
        DeActivateAllParticles();
    }

    void ShowLandingDust() => landingParticle.NullIfDestroyed()?.SetActive(true);

    void OnAttackStatChanged(int previousValue, Stat stat, RuntimeCard? cause)
    {
        cardRender.SetAttack(stat.effectiveValue, card!.attackStatLerpTime);
        card.attackStatLerpTime = 0;
        GameplayService.gameplayUIManager?.UpdateHighlightStatesAtFrameEnd();
    }

    void OnHealthStatChanged(int previousValue, Stat stat, RuntimeCard? cause)
    {
        var value = stat.effectiveValue;
        if (value < previousValue)
            CardAnimation.Attacked(this);
        else if (value > previousValue)
        {
            if (card is { ownerPlayer.IsLocalPlayer: true })
                GameplayService.PlayerData.UpdateQuestData(QuestTrackedStat.HealFighters, amount: 1);
            PlayFX("FX_Spell_Heal");
        }
        cardRender.SetLife(value, card!.displayStatChange, card.lifeStatLerpTime);
        card.lifeStatLerpTime = 0;
    }

    void OnKeywordUpdated()
    {
        RefreshKeywords();
        GameplayService.gameplayUIManager?.UpdateHighlightStatesAtFrameEnd();
    }

    void RefreshKeywords()
    {
        if (card is null)
            return;
        foreach (var (keyword, effectName) in KeywordEffects)
            if (card.HasKeyword(keyword) && !allActivePassiveParticles.ContainsKey(keyword)
                && PlayFX(effectName) is { } effectObject)
                allActivePassiveParticles[keyword] = effectObject;
        cardRender.UpdatePassives(card.GetPassivesIds().ConvertAll(id => (CardPassivesEnum)id));
        cardRender.UpdateTriggers(card.GetTriggersIds());
        if (GetOverrideFrame() is var frame && frame != currentOverrideFrame)
        {
            cardRender.SetOverrideFrame(currentOverrideFrame = frame);
            var cardData = Game.PlayerData.CardService.instance.GetRequiredUICardData(card.cardId);
            (cardData.Attack, cardData.Life) = (AttackStat?.effectiveValue ?? 0, HealthStat?.effectiveValue ?? 0);
            cardRender.RenderCard(cardData).Forget();
        }
        foreach (var (keyword, effectObject) in allActivePassiveParticles.ToArray())
        {
            if (card.keywords.Exists(passive => passive.passiveId == (int)keyword))
                continue;
            effectObject.NullIfDestroyed()?.SetActive(false);
            allActivePassiveParticles.Remove(keyword);
            if (keyword == CardPassivesEnum.Block)
                FXService.Instance?.EmitFX("FX_Card_Ability_Block_Break", Object.Position, _transform: null,
                    Object.LocalRotation, _aliveTime: -1);
        }
    }
}
