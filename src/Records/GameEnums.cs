/*
 * Groups the enums that number cards, abilities, disciplines, powers, quests, chests and Korvu
 * animations. The values are written out because data refers to them, so a new member needs an
 * unused number and existing ones must keep theirs. Names matter too: rows read by TableFile can
 * contain them, and OpponentRow writes a power's name into KorvuAIData. Several enums give 0 a
 * meaning, so a field left unset there selects that member instead of nothing.
 */
namespace Korvu.Records;

/// <summary>Stored records and match events contain the numeric values of these enums.</summary>
public static class GameEnums
{
    /// <summary>
    /// An unset field means Fighter, since the default is 0; None has to be assigned explicitly.
    /// </summary>
    public enum CardTypesEnum { None = -1, Fighter = 0, Weapon = 1, Spell = 2, KorvPower = 3, Secret = 4 }

    /// <summary>
    /// None is 4 here, not -1 as in other enums, so a test for negative values does not find it.
    /// </summary>
    public enum CardRarityEnum { Common = 0, Rare = 1, Epic = 2, Legendary = 3, None = 4 }

    public enum CardSetSimpleEnum { None = -1, Unique = 0, Discipline = 1, Trait = 2, Tutorial = 3, Hidden = 4 }

    /// <summary>A weapon's Life is its durability.</summary>
    public enum CardStatsEnum { Attack = 0, Life = 1 }

    public enum PlayerStatsEnum { Life = 0, Mana = 1, Armor = 2, Attack = 3 }

    public enum GameZonesEnum { Deck = 0, Hand = 1, Board = 2, Graveyard = 3, Weapon = 4, Secrets = 5 }

    /// <summary>The keywords of cards. Cards have Stun and Sleep only during a match.</summary>
    public enum CardPassivesEnum
    {
        /// <summary>
        /// Negative numbers keep the two match-only states apart from the keywords of cards, which
        /// start at 1. No member has the value 0.
        /// </summary>
        Stun = -2,
        Sleep = -1,
        Eager = 1,
        Guardian = 2,
        Stealth = 3,
        Block = 4,
        Speedy = 5,
        Mastery = 6,
        Supremacy = 7,
        Alpha = 8,
        Beta = 9,
        Redirect = 10,
        Tough = 11,
        Unbreakable = 12,
    }

    /// <summary>The kinds of values that an ability can have.</summary>
    public enum AbilityKeywords
    {
        /// <summary>
        /// Numbering starts at 1, so the default 0 is no keyword.
        /// </summary>
        Damage = 1,
        Heal = 2,
        Attack = 3,
        Mana = 4,
        Life = 5,
        Amount = 6,
        CardID = 7,
        Armor = 8,
        Duration = 9,
        Durability = 10,
        Effect = 11,
        Trigger = 12,
        CardSet = 13,
        CardType = 14,
        SpellDamage = 15,
        Passive = 16,
        Delay = 17,
        WhileActive = 18,
    }

    /// <summary>The value of a discipline is the id of its card set.</summary>
    public enum DisciplineEnum
    {
        /// <summary>
        /// The members are not listed in numeric order: Grellkai is 92, after BiteThai with 90 and
        /// Woofchun with 91. 0 is no discipline, so a row without one converts to an id that
        /// matches no member.
        /// </summary>
        Raderidaz = 88, Taekwondoje = 89, Grellkai = 92, BiteThai = 90,
        Woofchun = 91, Shyjitsu = 93
    }

    public enum KorvPower
    {
        /// <summary>
        /// As this value is 0, a row that omits its power gets DimensionalShift.
        /// </summary>
        DimensionalShift = 0,
        SmokeBomb = 1,
        UnleashHell = 2,
        AncientInstincts = 3,
        FastDevelopment = 4,
        LickingWounds = 5,
        Coaching = 6,
        InsiderTrading = 7,
        RoughSeas = 8,
        SwiftHealing = 9,
        RelaxingMoment = 10,
        KatanaSlice = 11,
        CyberneticBoost = 12,
        QuickStudy = 13,
        Lasso = 14,
        Slapstick = 15,
        ButlerService = 16,
        Fireball = 17,
        StandGuard = 18,
        FrostfireBlast = 19,
        LifeOfTheParty = 20,
    }

    /// <summary>
    /// What a quest can count. <c>content/README.md</c> explains what else to change when you add a value.
    /// </summary>
    public enum QuestTrackedStat
    {
        /// <summary>
        /// None is -1 and has to be written out; a QuestRow without a value for counts tracks
        /// GamesPlayed, which is 0.
        /// </summary>
        None = -1,
        GamesPlayed = 0,
        GamesWon = 1,
        DamageDealt = 2,
        CardsPlayed = 3,
        FightersKilled = 4,
        WeaponAttacks = 5,
        WeaponsPlayed = 6,
        PowersUsed = 7,
        FightersPlayed = 8,
        TurnsTaken = 9,
        SpellsPlayed = 10,
        DamageToEnemyHeroes = 11,
        PlayCardsThatCost3OrLess = 12,
        PlayCardsThatCosts7ormore = 13,
        HaveGuardianMinionsTakeDamageXTimes = 14,
        PlayEvenCostCards = 15,
        PlayOddCostCards = 16,
        TriggerDeathrattleXTimes = 17,
        TriggerBattlecryXTimes = 18,
        SpectateFriends = 19,
        ChallengeFriends = 20,
        BarksSpent = 21,
        CardsDismantled = 22,
        CardsBuilt = 23,
        ChestsOpened = 24,
        DaysLoggedIn = 25,
        WinWithLessThan5Health = 26,
        AttackEnemyKavomariwithFightersXTimes = 27,
        StunFighters = 28,
        PlayFightersWithEager = 29,
        PlayFightersWithBeta = 30,
        HaveFightersBlockXTimes = 31,
        HealFighters = 32,
        HealKavomari = 33,
        Heal = 34,
        PlayCommonCards = 35,
        PlayRareCards = 36,
        PlayEpicCards = 37,
        PlayLegendaryCards = 38,
        /// <summary>
        /// The six disciplines come in the same order in the Playas, Winas and Defeat groups, so
        /// Shyjitsu is 41, 47 and 56. This order differs from that of DisciplineEnum, where
        /// Shyjitsu is 93 and BiteThai 90, so no fixed offset turns a discipline id into a tracked
        /// stat.
        /// </summary>
        PlayasRaderidaz = 39,
        PlayasTaekwonDoje = 40,
        PlayasShyjitsu = 41,
        PlayasBiteThai = 42,
        PlayasGrellkai = 43,
        PlayasWoofChun = 44,
        WinasRaderidaz = 45,
        WinasTaekwonDoje = 46,
        WinasShyjitsu = 47,
        WinasBiteThai = 48,
        WinasGrellkai = 49,
        WinasWoofChun = 50,
        KavomariPats = 51,
        OpenCardPacks = 52,
        CollectNewKavomari = 53,
        DefeatRaderidazDisciplineAI = 54,
        DefeatTaekwonDojeDisciplineAI = 55,
        DefeatShyjitsuDisciplineAI = 56,
        DefeatBiteThaiDisciplineAI = 57,
        DefeatGrellkaiDisciplineAI = 58,
        DefeatWoofChunDisciplineAI = 59,
        DefeatDojoMasterAI = 60,
    }

    public enum ChestRarityEnum { Wooden = 0, Steel = 1, Gold = 2, Platinum = 3 }

    /// <summary>Card packs exist for each rarity and for each discipline.</summary>
    public enum CardPackRarityEnum
    {
        /// <summary>
        /// The values 0 to 3 match CardRarityEnum and 88 to 93 match DisciplineEnum, so one number
        /// tells both kinds of pack apart. Convert by number, not by name, because the spelling
        /// differs: TaekwonDoje here is Taekwondoje there.
        /// </summary>
        Common = 0,
        Rare = 1,
        Epic = 2,
        Legendary = 3,
        Raderidaz = 88,
        TaekwonDoje = 89,
        BiteThai = 90,
        WoofChun = 91,
        Grellkai = 92,
        Shyjitsu = 93,
    }

    /// <summary>
    /// The numbers match the first four of CardRarityEnum, but there is no None, so a cast of its
    /// value 4 gives no named member.
    /// </summary>
    public enum KorvuRarityEnum { Common = 0, Rare = 1, Epic = 2, Legendary = 3 }

    public enum KorvuAnimationType
    {
        /// <summary>
        /// None has to be set explicitly, because the default 0 is Idle.
        /// </summary>
        None = -1,
        Idle = 0,
        DrawCard = 1,
        PreBattle = 2,
        SoftHit = 3,
        Defeat = 4,
        Victory = 5,
        Emote = 6,
        HardHit = 7,
        TraitReveal = 8,
        Attack_Bark = 9,
        Attack_Bite = 10,
        Attack_Paw = 11,
        Attack_Tail = 12,
        PreBattleTransition = 13,
        Pat = 14,
        Sitting = 15,
        FTUETraitReveal = 16,
        Attack_Howl = 17,
    }

    /// <summary>Facial expressions that a trait adds to all animations of a Korvu.</summary>
    public enum KorvuTraitAnimationOverlays
    {
        /// <summary>
        /// There is no member for the absence of an overlay, and the default 0 is Smirk.
        /// </summary>
        Smirk = 0,
        CrossEyed = 1,
        Growl = 2,
        LookUp = 3,
        TongueOut = 4,
        Wink = 5,
        ClosedMouth = 6,
        Classic = 7,
    }

    /// <summary>The numbers of the render layers, not bit masks.</summary>
    public enum KorvuLayerMasks
    {
        /// <summary>
        /// A mask has to be built by shifting: Card is layer 8, so its mask is 1 &lt;&lt; 8 = 256.
        /// </summary>
        Default = 0, TransparentFX = 1, FX = 3, KorvuRender = 6, Post = 7,
        Card = 8, UI_RenderTexture = 9
    }
}
