using Korvu.Realtime;

namespace Korvu.Game.Developer.Showroom;

static class FirstCreatureExtensions
{
    /// <summary>
    /// Gives the signed-in player a first creature with a discipline and its cards, and returns the creature's id.
    /// </summary>
    public static async Task<int> CreateFirstCreatureAsync(this BackendConnection player)
    {
        var reply = await player.TryCallFunctionAsync(AzureFunctionKeys.CreateKorvu, new { });
        var result = RecordJson.Read<CreateKorvuResultData>(RecordJson.Read<ResultsData>(reply!).returningData);
        var creatureId = result.newKorvu!.korvuItem!.newKorvuData.kavomariID;
        await player.TryCallFunctionAsync(AzureFunctionKeys.DisciplineSelection,
            new SelectDisciplineRequestData { korvuID = creatureId, disciplineID = (int)DisciplineEnum.Raderidaz });
        return creatureId;
    }
}
