/*
 * Completes an account so that it can enter a match: a display name if it is empty, then a
 * creature with a discipline, a name and a deck. It does nothing unless IsWelcome is set, and
 * leaves a player alone who has an active creature and no unfinished one.
 */
using Korvu.Game.Backend;
using Korvu.Game.Collection;

namespace Korvu.Game.Screens.FrontEnd;

/// <summary>Gives a player without creatures one that can fight, until players make their creatures themselves.</summary>
static class Newcomer
{
    /// <summary>Tests and tools meet players as the server makes them.</summary>
    public static bool IsWelcome { get; set; }

    public static async Task Equip()
    {
        if (!IsWelcome)
            return;
        if (ServerService.User.UserData.DisplayName.Length == 0)
            await ServerService.User.UpdateUserDisplayName("Pupil");
        var korvus = KorvuService.instance;
        var unfinished = korvus.korvuInventoryItems.allKorvuIDDictionary.Values.FirstOrDefault(korvu => !korvu.playfabData.hasCompletedKorvuCreation);
        if (unfinished is null && korvus.NumOwnedActiveKorvus > 0)
            return;
        // An unfinished creature is completed before a new one is made. If creation returns
        // nothing the id is 0, and the lookup below ends the method unless it finds a creature.
        var id = unfinished?.playfabData.kavomariID ?? (await ServerService.User.CreateKorvu())?.newKorvuID ?? 0;
        if (korvus.GetFullKorvuItemFromInventory(id) is not { playfabData: { } creature })
            return;
        // A negative id means no discipline is chosen yet; the one with the lowest level
        // requirement is then taken.
        var discipline = creature.diciplineID >= 0 ? creature.diciplineID : korvus.discipline.allDisciplines.MinBy(row => row.levelRequirement)!.id;
        await ServerService.User.DisciplineSelection(new() { korvuID = id, disciplineID = discipline });
        // Looks the creature up again, after the discipline call, rather than reusing the earlier
        // item.
        await korvus.UpdateKorvuName(new SimpleKorvuItem(korvus.GetFullKorvuItemFromInventory(id)!) { name = "Biscuit" });
        await CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(id, addCards: true));
    }
}
