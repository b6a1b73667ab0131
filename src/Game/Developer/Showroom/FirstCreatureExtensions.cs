/*
 * Creates a Korvu for the connected player and selects its discipline, in that order, because the
 * second call needs the id from the first.
 */
using Korvu.Realtime;

namespace Korvu.Game.Developer.Showroom;

static class FirstCreatureExtensions
{
    /// <summary>Returns the id of the Korvu. The player must be signed in.</summary>
    public static async Task<int> CreateFirstCreatureAsync(this BackendConnection player)
    {
        var reply = await player.TryCallFunctionAsync(AzureFunctionKeys.CreateKorvu, new { });
        // The outer reply carries the actual result in returningData, which has to be read
        // separately.
        var result = RecordJson.Read<CreateKorvuResultData>(RecordJson.Read<ResultsData>(reply!).returningData);
        var korvuId = result.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await player.TryCallFunctionAsync(AzureFunctionKeys.DisciplineSelection,
            new SelectDisciplineRequestData { korvuID = korvuId, disciplineID = (int)DisciplineEnum.Raderidaz });
        return korvuId;
    }
}
