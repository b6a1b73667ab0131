/*
 * Keeps a player's quests current, pays out finished ones and swaps unwanted ones. Refresh is the
 * basis: it refills expired periods and then moves pending progress into the active quests. Claim
 * and Reroll call it first, so they work with current data. PickQuest chooses new quests for both
 * Refresh and Reroll. The state lives on the player, and each period stores its quests by tracked
 * statistic, so a statistic occurs at most once per period.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;
using Quest = Korvu.Records.Backend.PlayfabDataClasses.AllPlayfabQuestData.PlayfabQuestData;

namespace Korvu.Server.Economy;

/// <summary>Assigns daily and weekly quests.</summary>
public sealed class QuestBoard(ContentLookup data, Random random, TimeProvider time)
{
    const int QuestsPerPeriod = 4;

    // The game relies on these numbers.
    const int CannotReroll = 0, AlreadyRerolledToday = 1, Rerolled = 2;

    DateTime Now => time.GetUtcNow().UtcDateTime;

    /// <summary>Replaces expired quests, and adds the latest progress to the player's quests.</summary>
    public AllTrackedQuestData Refresh(Player player)
    {
        // A period that was never refreshed has the default time, which counts as expired, so the
        // first call fills it.
        foreach (var (type, period) in player.Quests.allQuests)
            if (period.refreshTime <= Now)
            {
                period.iteration++;
                // The period still holds its old time during this call, which limits how early the
                // next refresh can be.
                period.refreshTime = GetNextRefreshTime(player, type, period);
                period.allActiveQuests = [];
                // Each added quest rules out its statistic for the next pick. If no quest is left
                // to pick, the period keeps fewer than four.
                while (period.allActiveQuests.Count < QuestsPerPeriod && PickQuest(player, type, period) is { } quest)
                    period.allActiveQuests.Add(quest.trackedStat, new() { playfabQuestData = quest });
            }
        // Take runs once per statistic, so a daily and a weekly quest that track the same one both
        // receive the full progress.
        foreach (var questGroup in player.Quests.allQuests.Values.SelectMany(period => period.allActiveQuests.Values)
            .GroupBy(quest => quest.playfabQuestData!.trackedStat))
        {
            var progress = player.PendingQuestProgress.Take((GameEnums.QuestTrackedStat)questGroup.Key);
            // With 3 of 5 done and 4 pending, the amount stops at 5.
            foreach (var quest in questGroup)
                quest.currentAmount = Math.Min(quest.currentAmount + progress, quest.playfabQuestData!.requiredAmount);
        }
        return player.Quests;
    }

    /// <summary>Returns the reward, which the caller must grant.</summary>
    public RewardData Claim(Player player, int questId)
    {
        // The refresh comes first, so a finished quest whose period has expired can no longer be
        // claimed.
        var quest = Refresh(player).allQuests.Values.SelectMany(period => period.allActiveQuests.Values)
            .FirstOrDefault(quest => quest.playfabQuestData!.questID == questId)
            ?? throw new Refusal("You do not have this quest.");
        if (quest.claimed || quest.currentAmount < quest.playfabQuestData!.requiredAmount)
            throw new Refusal("There is nothing to claim.");
        quest.claimed = true;
        // PickQuest looks up prerequisites in this collection, so quests that unlock nothing need
        // no entry.
        if (data.Quests.Any(other => other.prerequisite == questId))
            player.ServerNotes.ClaimedQuestsThatUnlockOthers.Add(questId);
        return quest.playfabQuestData.questReward;
    }

    public RerollQuestResultData Reroll(Player player, QuestTypes type, int questId, bool force)
    {
        var period = Refresh(player).allQuests.GetValueOrDefault(type) ?? throw new Refusal("There is no such period.");
        var lastReroll = type == QuestTypes.Daily ? player.Quests.lastRerolledDaily : player.Quests.lastRerolledWeekly;
        // Weekly quests can also be rerolled once a day. The day is that of UTC, not of the
        // player's time zone.
        if (lastReroll.Date >= Now.Date && !force)
            return new() { state = AlreadyRerolledToday };

        var oldQuest = period.allActiveQuests.Values
            .FirstOrDefault(quest => quest.playfabQuestData!.questID == questId);
        // Finished quests stay, whether claimed or not. PickQuest must come last, because it
        // discards pending progress even if its result is not used.
        if (oldQuest == null || oldQuest.currentAmount >= oldQuest.playfabQuestData!.requiredAmount
            || PickQuest(player, type, period) is not { } newQuest)
            return new() { state = CannotReroll };

        // The new quest must take the position of the old one, because the game relies on the order.
        var replacement = new AllTrackedQuestData.TrackedQuestData { playfabQuestData = newQuest };
        // The keys cannot collide: the old quest was still active during the pick, so the new one
        // has a different statistic from all quests of the period.
        period.allActiveQuests = period.allActiveQuests.Values
            .Select(quest => quest == oldQuest ? replacement : quest)
            .ToDictionary(quest => quest.playfabQuestData!.trackedStat);
        if (type == QuestTypes.Daily)
            player.Quests.lastRerolledDaily = Now;
        else
            player.Quests.lastRerolledWeekly = Now;
        return new() { state = Rerolled, questData = replacement };
    }

    /// <summary>
    /// Returns a random quest that suits the player, or null. The caller must add it to the period.
    /// </summary>
    Quest? PickQuest(Player player, QuestTypes type, AllTrackedQuestData.TrackedQuestType period)
    {
        var ownedDisciplines = player.OwnedKorvu.All
            .Select(korvu => (GameEnums.DisciplineEnum)korvu.diciplineID).ToHashSet();
        var claimedQuestsThatUnlockOthers = player.ServerNotes.ClaimedQuestsThatUnlockOthers;
        // A null from one of the Find methods means that the quest has no such requirement.
        // Playing as Grellkai requires an owned Korvu of that discipline, while defeating its AI
        // requires only the level that unlocks it.
        var possibleQuests = data.Quests
            .Where(quest => quest.questType == (int)type && !period.allActiveQuests.ContainsKey(quest.trackedStat))
            .Where(quest => quest.prerequisite == 0 || claimedQuestsThatUnlockOthers.Contains(quest.prerequisite))
            .Where(quest => FindRequiredDiscipline((GameEnums.QuestTrackedStat)quest.trackedStat) is not { } discipline
                || ownedDisciplines.Contains(discipline))
            .Where(quest => GetRequiredLevel((GameEnums.QuestTrackedStat)quest.trackedStat) <= player.Level)
            .Where(quest => FindCardFilter((GameEnums.QuestTrackedStat)quest.trackedStat) is not { } cardFilter
                || OwnsUsableCard(player, cardFilter))
            .ToList();
        if (possibleQuests.Count == 0)
            return null;
        var pickedQuest = random.Pick(possibleQuests);
        // Progress from before the pick should not count for the new quest, but other active
        // quests may still need it.
        player.PendingQuestProgress.Discard((GameEnums.QuestTrackedStat)pickedQuest.trackedStat,
            stillNeededStats: player.ActiveQuestStats);
        return pickedQuest;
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

    /// <summary>
    /// Statistics without a listed opponent give 0, so they set no level requirement.
    /// </summary>
    int GetRequiredLevel(GameEnums.QuestTrackedStat stat) => stat switch
    {
        GameEnums.QuestTrackedStat.DefeatRaderidazDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Raderidaz),
        GameEnums.QuestTrackedStat.DefeatTaekwonDojeDisciplineAI =>
            GetUnlockLevel(GameEnums.DisciplineEnum.Taekwondoje),
        GameEnums.QuestTrackedStat.DefeatShyjitsuDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Shyjitsu),
        GameEnums.QuestTrackedStat.DefeatBiteThaiDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.BiteThai),
        GameEnums.QuestTrackedStat.DefeatGrellkaiDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Grellkai),
        GameEnums.QuestTrackedStat.DefeatWoofChunDisciplineAI => GetUnlockLevel(GameEnums.DisciplineEnum.Woofchun),
        GameEnums.QuestTrackedStat.DefeatDojoMasterAI => data.DojoMasterUnlockLevel,
        _ => 0,
    };

    static Func<PlayfabCardData, bool>? FindCardFilter(GameEnums.QuestTrackedStat stat) => stat switch
    {
        GameEnums.QuestTrackedStat.PlayFightersWithEager => CreateKeywordFilter(GameEnums.CardPassivesEnum.Eager),
        GameEnums.QuestTrackedStat.PlayFightersWithBeta => CreateKeywordFilter(GameEnums.CardPassivesEnum.Beta),
        GameEnums.QuestTrackedStat.HaveFightersBlockXTimes => CreateKeywordFilter(GameEnums.CardPassivesEnum.Block),
        GameEnums.QuestTrackedStat.PlayEpicCards =>
            static card => card.cardRarityID == (int)GameEnums.CardRarityEnum.Epic,
        GameEnums.QuestTrackedStat.PlayLegendaryCards =>
            static card => card.cardRarityID == (int)GameEnums.CardRarityEnum.Legendary,
        _ => null,
    };

    static Func<PlayfabCardData, bool> CreateKeywordFilter(GameEnums.CardPassivesEnum keyword) =>
        card => card.keywords.Contains((int)keyword);

    /// <summary>
    /// Owning a card is not enough, because its set must also be usable by one of the player's
    /// Korvu. Normal and gold copies are counted separately, and one of either kind suffices.
    /// </summary>
    bool OwnsUsableCard(Player player, Func<PlayfabCardData, bool> cardFilter)
    {
        var (ownedCards, usableSetIds) = (player.Cards, Rewards.GetUsableCardSetIds(player.OwnedKorvu.All));
        return data.Cards.Values.Any(card => cardFilter(card) && usableSetIds.Contains(card.cardSetID)
            && ownedCards.Count(new(card.currentId, _isGold: false))
                + ownedCards.Count(new(card.currentId, _isGold: true)) > 0);
    }

    int GetUnlockLevel(GameEnums.DisciplineEnum discipline) => data.Disciplines[(int)discipline].levelRequirement;

    /// <summary>
    /// Returns the UTC time of a midnight in the player's time zone, for weekly quests that of a
    /// Monday.
    /// </summary>
    DateTime GetNextRefreshTime(Player player, QuestTypes type, AllTrackedQuestData.TrackedQuestType period)
    {
        // Negative east of Greenwich: two hours ahead of UTC gives -2 hours, so local midnight is
        // 22:00 UTC on the day before.
        var utcMinusLocalTime = player.TimeZone.timeDifference;
        // Without a minimum time, players could get more quests by changing their time zone.
        var earliestRefresh = period.refreshTime == default ? Now
            : period.refreshTime + (type == QuestTypes.Weekly ? TimeSpan.FromDays(5) : TimeSpan.FromHours(20));
        // After a long absence, the minimum time lies in the past, and the new period could expire
        // at once.
        if (earliestRefresh < Now)
            earliestRefresh = Now;
        // A daily refresh at midnight on Tuesday allows the next from 20:00, which leads to
        // midnight on Wednesday. A weekly one on Monday allows the next from Saturday; the
        // following midnight is Sunday's, and the loop moves on to Monday.
        var localMidnight = (earliestRefresh - utcMinusLocalTime).Date.AddDays(1);
        if (type == QuestTypes.Weekly)
            while (localMidnight.DayOfWeek != DayOfWeek.Monday)
                localMidnight = localMidnight.AddDays(1);
        return localMidnight + utcMinusLocalTime;
    }
}
