using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Battle;

/// <summary>Shows the name, numbers, weapon and hero power of one player during a match.</summary>
sealed class HudSide : Component
{
    const int EndlessHealth = 1000, UnknownHealth = -1;
    const string EndlessHealthText = "&&";
    const float HealthChangeDuration = 2, CostScaleDuration = 0.4f;

    /// <summary>The power whose icon is shown when a hero has Attack but no weapon.</summary>
    internal const KorvPower UnarmedPower = KorvPower.AncientInstincts;

    static readonly Color DamageColor = Color.Parse("#FF6A5A"), HealingColor = Color.Parse("#A8F07A");

    public bool isLocal;
    public UILocLabelTextMesh playerName = null!, healthText = null!, manaCountText = null!,
        armorText = null!, healthChangeText = null!;
    public UILocLabelTextMesh weaponAttackText = null!, weaponDurabilityText = null!, powerCostText = null!;
    public UILocLabelTextMesh deckCountText = null!, handCountText = null!;
    public Painting weaponImage = null!, powerImage = null!;
    public SceneObject manaDisabled = null!, powerHighlight = null!, powerHighlightSelected = null!;
    public LockedManaBadge lockedManaBadge = null!;

    /// <summary>Small lights that show the available mana. The opponent has none.</summary>
    public List<Image> manaLights = [];

    int previousHealth = UnknownHealth, powerCost, currentMana;
    Routine? healthChangeRoutine;
    readonly RecentChangeSum recentChanges = new();
    bool isPowerUnused = true;

    public PlayerUIBlock Block =>
        new(healthText.Background, armorText.Background, manaCountText.Background, weaponImage.Area, powerImage.Area);

    internal RuntimeCard? Weapon => Player?.weapons.cards is [var weapon, ..] ? weapon : null;

    internal PlayerInfo? Player =>
        isLocal ? GameplayService.gameState.currentPlayer : GameplayService.gameState.currentOpponent;

    /// <summary>Removes the values of the previous match.</summary>
    public void Clear()
    {
        previousHealth = UnknownHealth;
        healthChangeText.Object.SetActive(false);
        lockedManaBadge.Show(0, 0);
        SetWeapon(0, 0);
        SetArmor(0);
        // These texts are empty until the match begins. With 0 health, a hero would look dead.
        healthText.SetTextDirectly("");
        manaCountText.SetTextDirectly("");
        deckCountText.SetTextDirectly("");
        if (!isLocal)
            handCountText.SetTextDirectly("");
    }

    public void SetHealthCount(int count)
    {
        healthText.ChangeText(count < EndlessHealth ? $"{count}" : EndlessHealthText);
        if (previousHealth != UnknownHealth && count < EndlessHealth && count != previousHealth)
        {
            healthChangeRoutine?.Stop();
            healthChangeRoutine = StartRoutine(ShowHealthChange(recentChanges.Add(count - previousHealth, Time.Now)));
        }
        previousHealth = count;
    }

    public void SetManaCount(Stat mana)
    {
        currentMana = mana.effectiveValue;
        UpdatePowerColor();
        manaCountText.ChangeText($"{currentMana}");
        manaDisabled.SetActive(currentMana <= 0);
        for (var i = 0; i < manaLights.Count; i++)
            manaLights[i].Color = i < currentMana ? Color.White : Color.White.WithAlpha(0.22f);
        if (mana.modifiers.Count > 0)
            lockedManaBadge.Show(SumLockedMana(modifier => modifier.delay > 0),
                SumLockedMana(modifier => modifier.delay == 0));

        int SumLockedMana(Func<StatModifier, bool> isIncluded) => mana.modifiers.Values.ToArray()
            .Where(modifier => modifier.value < 0 && isIncluded(modifier)).Sum(modifier => modifier.value);
    }

    public void SetArmor(int armor)
    {
        armorText.Background.Object.SetActive(armor > 0);
        armorText.ChangeText($"{armor}");
    }

    public void SetWeapon(int attack, int durability)
    {
        // The opponent's weapon stays visible until both values are 0.
        var isGone = isLocal ? attack <= 0 || durability <= 0 : attack <= 0 && durability <= 0;
        weaponImage.Object.SetActive(!isGone);
        if (isGone)
            return;
        weaponImage.Artwork = Weapon is { } weapon
            ? Medal.Create(CardService.instance.GetRequiredUICardData(weapon.cardId))
            : CreatePowerMedal(AbilityService.instance.GetKorvPowerData((int)UnarmedPower));
        weaponAttackText.ChangeText($"{attack}");
        weaponDurabilityText.ChangeText($"{durability}");
    }

    public void SetPowerManaCost(int cost)
    {
        powerCost = cost;
        if (Player?.korvPower is { } power)
            powerImage.Artwork = CreatePowerMedal(power.powerReference);
        powerCostText.SetTextDirectly($"{cost}");
        UpdatePowerColor();
    }

    public void SetPowerUnused(bool isUnused)
    {
        isPowerUnused = isUnused;
        UpdatePowerColor();
        var (badge, scale) = (powerCostText.Background.Object, isUnused ? 1 : 0);
        if (badge.LocalScale.X != scale)
            badge.ScaleTo(scale, CostScaleDuration).WithEase(Ease.Linear);
    }

    /// <summary>Shows a player's name without the number at its end.</summary>
    public void SetName(string? name) => playerName.SetTextDirectly(PlayerNames.Shorten(name));

    /// <summary>Returns the weapon or hero power at this point of the screen.</summary>
    internal RectTransform? FindMedal(Vector2 point)
    {
        return IsAt(weaponImage) ? weaponImage.Area : Player?.korvPower is not null && IsAt(powerImage)
            ? powerImage.Area : null;

        bool IsAt(Painting medal) =>
            medal.IsActiveAndEnabled && medal.Area.ScreenToLocal(point) is { } localPoint
            && medal.Area.Rect.Contains(localPoint);
    }

    internal static Medal CreatePowerMedal(FullKorvuPowerItem power) =>
        new(power.localData?.iconName is { Length: > 0 } icon ? icon : "paw-print", Color.Parse("#C2553A"));

    /// <summary>Hides the number of cards in the deck while an enlarged card covers it.</summary>
    protected override void Update()
    {
        if (!isLocal)
            return;
        var countArea = deckCountText.Background;
        var cardArea = GameplayService.gameplayUIManager?.EnlargedCard?.sortingGroup.RectTransform;
        var isCovered = cardArea?.ScreenToLocal(countArea.LocalToScreen(countArea.Rect.Center)) is { } localPoint
            && cardArea.Rect.Contains(localPoint);
        countArea.Object.SetActive(!isCovered);
    }

    void UpdatePowerColor() => powerImage.Color = isPowerUnused && currentMana >= powerCost ? Color.White
        : Color.Parse("#8E8092");

    IEnumerator ShowHealthChange(int difference)
    {
        healthChangeText.SetTextDirectly($"{difference:+0;-0}");
        healthChangeText.TextColour = difference < 0 ? DamageColor : HealingColor;
        healthChangeText.Object.SetActive(difference != 0);
        healthChangeText.Object.Bounce();
        yield return Wait.Seconds(HealthChangeDuration);
        healthChangeText.Object.SetActive(false);
    }
}
