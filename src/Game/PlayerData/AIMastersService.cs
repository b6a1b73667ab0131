using Korvu.Records.Content;
using Quorvell.Data;

namespace Korvu.Game.PlayerData;

/// <summary>
/// The masters, who are computer opponents, and the one that the player has selected. A master's id is its position
/// in the table of masters.
/// </summary>
public sealed class AIMastersService : IServiceStandard
{
    public const string shownTorviksFavorplayerPrefKey = "TorviksFavourEarned";

    public static AIMastersService instance = null!;

    public SO_AIMaster_GSImporter localSavedMasters = GameTables.Shipped.Masters;

    /// <summary>The id of the selected master. If it is negative, the player meets a random opponent.</summary>
    public int SelectedMaster { get; private set; }

    List<LocalAIMasterData> Masters => localSavedMasters.allLocalMasterData;

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public void SetSelectedMaster(int toSet) => SelectedMaster = toSet;

    public void SetSelectedMasterToAIDojoMaster() => SetSelectedMaster(Masters.Count - 1);

    public LocalAIMasterData GetMaster(int index) => Masters[index];

    /// <summary>The id of the text with the master's name.</summary>
    public string GetLocalNameID(int masterId)
    {
        var master = Masters[masterId];
        var (discipline, ending) = IsDojoMaster(master) ? (GetDisciplineSet(master)?.name ?? "", "Master2")
            : (master.displayName[..^"Master".Length], "Master");
        return $"DisciplineSelect_{discipline.Replace(" ", "")}{ending}";
    }

    public string GetDisciplineLocalId(int masterId) =>
        IsDojoMaster(masterId) ? nameof(LocIDs.Battle_DojoMaster) : GetDisciplineSet(Masters[masterId])?.locName ?? "";

    /// <summary>The player's level at which the master becomes available.</summary>
    public int GetLevelRequirementForMaster(int masterId)
    {
        if (masterId < 0)
            return -1;
        var master = Masters[masterId];
        return IsDojoMaster(master)
            ? master.levelReq
            : KorvuService.instance.discipline.allDisciplines.Find(row => row.id == master.discipline)?.levelRequirement
                ?? 0;
    }

    public bool IsMasterAvailable(int master) =>
        ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel
        >= GetLevelRequirementForMaster(master);

    public bool IsDojoMaster(int masterId) => IsDojoMaster(Masters[masterId]);

    public bool IsSelectedAIDojoMaster() => SelectedMaster == Masters.Count - 1;

    /// <summary>Prepares the selected master for a match: creature, name, power, card back and deck.</summary>
    public void SetCurrentOpponentToSelectedAIMaster()
    {
        var master = Masters[SelectedMaster];
        var creature = new KorvuAIData(master, CardService.instance.m_cardSets);
        var opponent = GameplayService.gameState.currentOpponent!;
        opponent.korvuData = new Korvu_LocalData(creature);
        opponent.playerName = KorvuStringGenerator.GetLocID(GetLocalNameID(SelectedMaster));
        opponent.korvPower = AbilityService.instance.CreateRuntimePower(creature.PowerId);
        opponent.cardBackId = master.selectedCardBack;
        CardService.instance.GenerateAIDeckFromList(master, opponent.korvuData.id);
    }

    /// <summary>
    /// Whether the player has earned the card back "Torvik's favour", but has not seen the panel about it yet.
    /// </summary>
    public bool ShouldShowTorvyksFavourPanel() =>
        CardBackService.instance!.allOwnedCardBackData.CheckIfOwned(CardBackService.TORVIKSFAVOUR_CARDBACK_ID)
        && !KeyedPlayerPrefs.Instance.ContainsKey(shownTorviksFavorplayerPrefKey);

    static bool IsDojoMaster(LocalAIMasterData master) => master.levelReq >= LocalAIMasterData.DojoMasterLevel;

    static CardSet? GetDisciplineSet(LocalAIMasterData master) => CardService.instance.GetCardSet(master.discipline);
}
