/*
 * Asks the backend for a new Korvu, then passes the id from the reply to a second call that sets
 * the discipline.
 */
using Korvu.Realtime;

namespace Korvu.Game.Developer.Showroom;

static class KorvuCreationExtensions
{
    /// <summary>Returns the id of the Korvu. The player must be signed in.</summary>
    public static async Task<int> CreateKorvuAsync(this BackendConnection connection)
    {
        var reply = await connection.TryCallFunctionAsync(AzureFunctionKeys.CreateKorvu, new { });
        // Two reads are needed, because the result is nested as a separate record in
        // returningData.
        var result = RecordJson.Read<CreateKorvuResultData>(RecordJson.Read<ResultsData>(reply!).returningData);
        var korvuId = result.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await connection.TryCallFunctionAsync(AzureFunctionKeys.DisciplineSelection,
            new SelectDisciplineRequestData { korvuID = korvuId, disciplineID = (int)DisciplineEnum.Raderidaz });
        return korvuId;
    }
}
