/*
 * Pins the JSON property names of records that are stored for players. The test writes a new
 * instance of each record and compares its property names, including their order, with a list
 * separated by spaces.
 */
using Korvu.Records;
using Korvu.Server.Players;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.Tests;

public sealed class StoredRecordTests
{
    public static TheoryData<object, string> Records => new()
    {
        { new PendingQuestProgress(), "Said Seen" },
        {
            new ServerNotes(),
            "TutorialChestGranted QuestsOthersWaitFor LastQuestReport LastMatch MatchesAhead MissedAnEnd"
        },
    };

    /// <summary>Players lose their stored data if its name changes.</summary>
    [Theory]
    [MemberData(nameof(Records))]
    public void Stored_names_do_not_change(object record, string names) =>
        Assert.Equal(names.Split(' '),
            JObject.Parse(RecordJson.Write(record)).Properties().Select(entry => entry.Name));
}
