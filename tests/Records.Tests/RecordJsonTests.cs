/*
 * Pins down the two JSON forms of records: Write and Read use short member names for storage,
 * WriteFunctionParameter and ReadFunctionParameter full names for requests. Expected JSON is
 * spelled out, so a member that gets another name, place or default shows up here before stored
 * data becomes unreadable. Reading is lenient about missing and unknown members but throws if the
 * text yields no record.
 */
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Tests;

public class RecordJsonTests
{
    /// <summary>
    /// Shared by the tests, which only write it out, so nothing may change it. The members not set
    /// here explain the zeros and the year 1 in the expected JSON.
    /// </summary>
    static readonly TrackedChest Chest = new() { korvID = 3, chestID = 1, chestRarity = TrackedChest.TutorialRarity };

    [Fact]
    public void Stored_records_have_short_member_names()
    {
        Assert.Equal("""{"A":3,"B":1,"C":"0001-01-01T00:00:00","D":255,"E":0.0,"F":0}""", RecordJson.Write(Chest));
        // The stored form doesn't know the full name, so the 3 is skipped and korvID keeps its
        // default.
        Assert.Equal(0, RecordJson.Read<TrackedChest>("""{"korvID":3}""").korvID);
    }

    [Fact]
    public void Requests_have_full_member_names()
    {
        // chestRarity is the stored rarity (255 for the tutorial's chest), and ChestRarity the one that the player
        // sees.
        const string json = """{"korvID":3,"chestID":1,"unlockTimer":"0001-01-01T00:00:00","chestRarity":"""
            + """255,"costToUnlock":0.0,"timeToOpen":0,"ChestRarity":0}""";

        Assert.Equal(json, RecordJson.WriteFunctionParameter(Chest));
        // The text has both chestRarity and ChestRarity, which differ only in case, so reading has
        // to get past that pair too.
        using var reader = new JsonTextReader(new StringReader(json));
        Assert.Equal(3, RecordJson.ReadFunctionParameter<TrackedChest>(reader).korvID);
    }

    [Fact]
    public void Missing_members_keep_their_defaults()
    {
        // Defaults come from the record classes and aren't always zero: a missing level is 1, a
        // missing flag can be true and a missing trigger -1. Changing such a default changes the
        // meaning of records already stored without the member.
        var experience = RecordJson.Read<UserCoreData>("""{"A":{"B":50}}""").playerExperienceData;

        Assert.Equal((1, 50), (experience.playerLevel, experience.playerExperience));
        Assert.True(RecordJson.Read<KavomariCharacterPlayfabData>("{}").hasCompletedKorvuCreation);
        Assert.Equal(-1, RecordJson.Read<AbilityPlayfabData>("{}").triggerID);
        Assert.Null(RecordJson.Read<KorvuPowerPlayfabData>("{}").abilities);
    }

    [Fact]
    public void Unknown_members_are_ignored()
    {
        var coreData = RecordJson.Read<UserCoreData>("""{"A":{"B":50},"Unknown":[1]}""");

        Assert.Equal(50, coreData.playerExperienceData.playerExperience);
        // The members of a ResourceCost are stored as "I" and "B".
        Assert.Equal(0, RecordJson.Read<PlayfabCardData.ResourceCost>("""{"A":2}""").statId);
    }

    [Fact]
    public void The_configured_hash_of_the_developer_key_is_used_unless_the_server_sends_one()
    {
        // The hash is stored as "K", so "DevKey" is an unknown member.
        const string statusWithoutHash = """{"DevKey":"meow"}""", statusWithHash = """{"K":"bark"}""";
        // The setting is static and keeps this value after the test. The tests below that look at
        // DevKey assign it themselves and so don't depend on it.
        ServerStatusData.ConfiguredDevKeyHash = "woof";

        Assert.Equal("woof", RecordJson.Read<ServerStatusData>(statusWithoutHash).DevKey);
        Assert.Equal("bark", RecordJson.Read<ServerStatusData>(statusWithHash).DevKey);
    }

    [Fact]
    public void An_empty_hash_of_the_developer_key_is_not_written() =>
        Assert.DoesNotContain("\"K\"", RecordJson.Write(new ServerStatusData { DevKey = "" }));

    [Fact]
    public void Only_the_developer_key_itself_is_accepted()
    {
        // The record holds the hash and not the key, so the hash itself must be refused when it is
        // entered as the key.
        var status = new ServerStatusData { DevKey = ServerStatusData.HashKey("woof woof!") };

        Assert.True(status.IsDevKey("woof woof!"));
        Assert.False(status.IsDevKey(status.DevKey));
        Assert.False(status.IsDevKey(""));
        Assert.False(new ServerStatusData { DevKey = "" }.IsDevKey(""));
    }

    [Fact]
    public void Reading_keeps_the_default_entries_of_lists_and_dictionaries()
    {
        // Reading adds to the list that the record creates for itself, so 5 comes after the
        // defaults 0 and 12 and doesn't replace them.
        var cardBacks = RecordJson.Read<UserNonePurchasedCardBacks>("""{"A":[5]}""");
        Assert.Equal([0, 12, 5], cardBacks.allNonPurchasedCardBacks);

        // The JSON has only Weekly. The Daily entry has to survive, since looking up a missing key
        // in the dictionary would throw.
        var quests = RecordJson.Read<AllTrackedQuestData>("""{"A":{"Weekly":{"A":4}}}""").allQuests;
        Assert.Equal((0, 4), (quests[QuestTypes.Daily].iteration, quests[QuestTypes.Weekly].iteration));
    }

    [Fact]
    public void A_record_does_not_change_when_it_is_written_and_read()
    {
        // Covers nested records, several kinds of reward, a list within a list and a UTC time. The
        // initializer of playerRankData has no "new": it sets a member of the object that
        // UserCoreData has already created.
        var result = new EndMatchResultsData
        {
            playerStats = new UserCoreData { playerRankData = { currentRank = 206 } },
            chestReward = new RewardData
            {
                rewardType = (int)RewardTypes.Chest,
                chestItem = new(new TrackedChest
                {
                    korvID = 9, unlockTimer = new DateTime(2026, 12, 24, 18, 30, 0, DateTimeKind.Utc),
                }),
            },
            rewardUnlockData = new RewardUnlockData
            {
                unlockRewards =
                [
                    new() { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(50) },
                    new()
                    {
                        rewardType = (int)RewardTypes.Card,
                        cardItem = new(new PlayFabInventoryCardData { itemId = 25, countGold = 1 }),
                    },
                    new()
                    {
                        rewardType = (int)RewardTypes.Korvu,
                        korvuItem = new(new() { kavomariID = 77 }, [new() { slotID = 1, korvuID = 77 }], 88),
                    },
                ],
                chestUnlockRewards = [[new() { inventoryItem = new(4, "pack") }]],
            },
        };

        var json = RecordJson.Write(result);

        // Comparing the JSON of both passes needs no equality on the records. A member lost in
        // writing would be missing from both texts, though, so the checks after it look for single
        // values.
        Assert.Equal(json, RecordJson.Write(RecordJson.Read<EndMatchResultsData>(json)));
        Assert.Contains("\"2026-12-24T18:30:00Z\"", json);
        Assert.Equal(50,
            RecordJson.Read<EndMatchResultsData>(json).rewardUnlockData!.unlockRewards[0].SimpleInt!.rewardValue);
    }

    /// <summary>
    /// Json.NET by itself returns null for an empty text and for the JSON null, so Read has to turn
    /// these into an exception too. In the last case the text "high" stands where a number belongs.
    /// </summary>
    [Theory]
    [InlineData("<html>")]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"A":{"A":"high"}}""")]
    public void The_error_for_invalid_JSON_contains_the_type_of_the_record(string json) =>
        Assert.Contains(nameof(UserCoreData),
            Assert.Throws<JsonSerializationException>(() => RecordJson.Read<UserCoreData>(json)).Message);
}
