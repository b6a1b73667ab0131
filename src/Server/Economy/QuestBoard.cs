using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;
using Quest = Korvu.Records.Backend.PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData;

namespace Korvu.Server.Economy;

/// <summary>Assigns daily and weekly quests. They change at midnight in the player's time zone.</summary>
public sealed class QuestBoard(GameData data, Random random, TimeProvider time)
{
    const int QuestsPerPeriod = 4;

    /// <summary>The states of a <see cref="RerollQuestResultData"/>.</summary>
    const int CannotReroll = 0, AlreadyRerolledToday = 1, Rerolled = 2;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    /// <summary>Replaces expired quests, and adds the latest progress to the player's quests.</summary>
    public AllTrackedQuestData Refresh(Player player)
    {
        foreach (var (type, period) in player.Quests.allQuests)
            if (period.refreshTime <= Now)
            {
                period.iteration++;
                period.refreshTime = GetNextRefreshTime(player, type, after: period.refreshTime);
                period.allActiveQuests = [];
                while (period.allActiveQuests.Count < QuestsPerPeriod && PickQuest(player, type, period) is { } quest)
                    period.allActiveQuests.Add(quest.trackedStat, new() { playfabQuestData = quest });
            }
        foreach (var quests in player.Quests.allQuests.Values.SelectMany(period => period.allActiveQuests.Values)
            .GroupBy(quest => quest.playfabQuestData!.trackedStat))
        {
            var amount = player.QuestProgress.Take((GameEnums.QuestTrackedStat)quests.Key);
            foreach (var quest in quests)
                quest.currentAmount = Math.Min(quest.currentAmount + amount, quest.playfabQuestData!.requiredAmount);
        }
        return player.Quests;
    }

    /// <summary>Marks a completed quest as claimed and returns its reward.</summary>
    public RewardData Claim(Player player, int questId)
    {
        var quest = Refresh(player).allQuests.Values.SelectMany(period => period.allActiveQuests.Values)
            .FirstOrDefault(quest => quest.playfabQuestData!.questID == questId)
            ?? throw new Refusal("You do not have this quest.");
        if (quest.claimed || quest.currentAmount < quest.playfabQuestData!.requiredAmount)
            throw new Refusal("There is nothing to claim.");
        quest.claimed = true;
        if (data.Quests.Any(other => other.prerequisite == questId))
            player.Milestones.QuestsOthersWaitFor.Add(questId);
        return quest.playfabQuestData.questReward;
    }

    /// <summary>Replaces an unfinished quest. Without force, this works once a day for each type of quest.</summary>
    public RerollQuestResultData Reroll(Player player, QuestTypes type, int questId, bool force)
    {
        var period = Refresh(player).allQuests.GetValueOrDefault(type) ?? throw new Refusal("There is no such period.");
        var lastReroll = type == QuestTypes.Daily ? player.Quests.lastRerolledDaily : player.Quests.lastRerolledWeekly;
        if (lastReroll.Date >= Now.Date && !force)
            return new() { state = AlreadyRerolledToday };

        var old = period.allActiveQuests.Values.FirstOrDefault(quest => quest.playfabQuestData!.questID == questId);
        if (old == null || old.currentAmount >= old.playfabQuestData!.requiredAmount
            || PickQuest(player, type, period) is not { } newQuest)
            return new() { state = CannotReroll };

        // The new quest takes the position of the old one, because the game relies on the order.
        var replacement = new AllTrackedQuestData.TrackedQuestData { playfabQuestData = newQuest };
        period.allActiveQuests = period.allActiveQuests.Values
            .Select(quest => quest == old ? replacement : quest)
            .ToDictionary(quest => quest.playfabQuestData!.trackedStat);
        if (type == QuestTypes.Daily)
            player.Quests.lastRerolledDaily = Now;
        else
            player.Quests.lastRerolledWeekly = Now;
        return new() { state = Rerolled, questData = replacement };
    }

    // Picks a random quest that the player can complete with his creatures, cards and unlocked opponents. Earlier
    // progress does not count for it and is discarded. Two quests of a period never count the same statistic, because
    // allActiveQuests uses it as the key.
    Quest? PickQuest(Player player, QuestTypes type, AllTrackedQuestData.TrackedQuestType period)
    {
        var disciplines = player.Creatures.All
            .Select(creature => (GameEnums.DisciplineEnum)creature.diciplineID).ToHashSet();
        var completedPrerequisites = player.Milestones.QuestsOthersWaitFor;
        var quests = data.Quests
            .Where(quest => quest.questType == (int)type && !period.allActiveQuests.ContainsKey(quest.trackedStat))
            .Where(quest => quest.prerequisite == 0 || completedPrerequisites.Contains(quest.prerequisite))
            .Where(quest => FindRequiredDiscipline((GameEnums.QuestTrackedStat)quest.trackedStat) is not { } discipline
                || disciplines.Contains(discipline))
            .Where(quest => GetRequiredLevel((GameEnums.QuestTrackedStat)quest.trackedStat) <= player.Level)
            .Where(quest => FindCardRequirement((GameEnums.QuestTrackedStat)quest.trackedStat) is not { } isSuitable
                || OwnsUsableCard(player, isSuitable))
            .ToList();
        if (quests.Count == 0)
            return null;
        var picked = random.Pick(quests);
        player.QuestProgress.Discard((GameEnums.QuestTrackedStat)picked.trackedStat, player.CountedStatistics);
        return picked;
    }

    static GameEnums.DisciplineEnum? FindRequiredDiscipline(GameEnums.QuestTrackedStat stat) => stat switch
    {
        GameEnums.QuestTrackedStat.PlayasRaderidaz or GameEnums.QuestTrackedStat.WinasRaderidaz =>
            GameEnums.DisciplineEnum.Raderidaz,
        GameEnums.QuestTrackedStat.PlayasTaekwonDoje or GameEnums.QuestTrackedStat.WinasTaekwonDoje =>
            GameEnums.DisciplineEnum.Taekwondoje,
        GameEnums.QuestTrackedStat.PlayasShyjitsu or GameEnums.QuestTrackedStat.WinasShyjitsu =>
            GameEnums.DisciplineEnum.Shyjitsu,
        GameEnums.QuestTrackedStat.PlayasBiteThai or GameEnums.QuestTrackedStat.WinasBiteThai =>
            GameEnums.DisciplineEnum.BiteThai,
        GameEnums.QuestTrackedStat.PlayasGrellkai or GameEnums.QuestTrackedStat.WinasGrellkai =>
            GameEnums.DisciplineEnum.Grellkai,
        GameEnums.QuestTrackedStat.PlayasWoofChun or GameEnums.QuestTrackedStat.WinasWoofChun =>
            GameEnums.DisciplineEnum.Woofchun,
        _ => null,
    };

    int GetRequiredLevel(GameEnums.QuestTrackedStat stat) => stat switch
    {
        GameEnums.QuestTrackedStat.DefeatRaderidazDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Raderidaz),
        GameEnums.QuestTrackedStat.DefeatTaekwonDojeDisciplineAI =>
            GetUnlockLevel(GameEnums.DisciplineEnum.Taekwondoje),
        GameEnums.QuestTrackedStat.DefeatShyjitsuDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Shyjitsu),
        GameEnums.QuestTrackedStat.DefeatBiteThaiDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.BiteThai),
        GameEnums.QuestTrackedStat.DefeatGrellkaiDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Grellkai),
        GameEnums.QuestTrackedStat.DefeatWoofChunDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Woofchun),
        GameEnums.QuestTrackedStat.DefeatDojoMasterAI => data.DojoMasterLevel,
        _ => 0,
    };

    /// <summary>
    /// Returns which cards are needed for a quest with this statistic, or null if any cards will do.
    /// </summary>
    static Func<PlayfabCardData, bool>? FindCardRequirement(GameEnums.QuestTrackedStat stat) => stat switch
    {
        GameEnums.QuestTrackedStat.PlayFightersWithEager => HasKeyword(GameEnums.CardPassivesEnum.Eager),
        GameEnums.QuestTrackedStat.PlayFightersWithBeta => HasKeyword(GameEnums.CardPassivesEnum.Beta),
        GameEnums.QuestTrackedStat.HaveFightersBlockXTimes => HasKeyword(GameEnums.CardPassivesEnum.Block),
        GameEnums.QuestTrackedStat.PlayEpicCards =>
            static card => card.cardRarityID == (int)GameEnums.CardRarityEnum.Epic,
        GameEnums.QuestTrackedStat.PlayLegendaryCards =>
            static card => card.cardRarityID == (int)GameEnums.CardRarityEnum.Legendary,
        _ => null,
    };

    static Func<PlayfabCardData, bool> HasKeyword(GameEnums.CardPassivesEnum keyword) =>
        card => card.keywords.Contains((int)keyword);

    /// <summary>Whether the player owns a suitable card, and a creature that can use it.</summary>
    bool OwnsUsableCard(Player player, Func<PlayfabCardData, bool> isSuitable)
    {
        var (cards, sets) = (player.Cards, Rewards.GetUsableCardSets(player.Creatures.All));
        return data.Cards.Values.Any(card => isSuitable(card) && sets.Contains(card.cardSetID)
            && cards.Count(new(card.currentId, false)) + cards.Count(new(card.currentId, true)) > 0);
    }

    int GetUnlockLevel(GameEnums.DisciplineEnum discipline) => data.Disciplines[(int)discipline].levelRequirement;

    // Returns the UTC time of a midnight in the player's time zone. Daily quests stay for at least 20 hours, and
    // weekly ones for 5 days. Otherwise players could get more quests by changing their time zone.
    DateTime GetNextRefreshTime(Player player, QuestTypes type, DateTime after)
    {
        var utcMinusLocalTime = player.TimeZone.timeDifference;
        var earliest = after == default ? Now
            : after + (type == QuestTypes.Weekly ? TimeSpan.FromDays(5) : TimeSpan.FromHours(20));
        if (earliest < Now)
            earliest = Now;
        var localMidnight = (earliest - utcMinusLocalTime).Date.AddDays(1);
        if (type == QuestTypes.Weekly)
            while (localMidnight.DayOfWeek != DayOfWeek.Monday)
                localMidnight = localMidnight.AddDays(1);
        return localMidnight + utcMinusLocalTime;
    }
}
