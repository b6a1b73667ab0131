namespace Korvu.Records.Tables;

// Sheets that designers keep beside the others. Their rows reach the game by way of the server.

public class SO_CardAbilities_GSImported : SO_GoogleSheetImporterBase;

public class SO_XPSystem_GSImported : SO_GoogleSheetImporterBase;

public class SO_ChestTables_GSImported : SO_GoogleSheetImporterBase;

public class SO_ChestRewards_GSImported : SO_GoogleSheetImporterBase;

public class SO_PackOpeningData_GSImported : SO_GoogleSheetImporterBase;

public class SO_BaseDisciplineCards_GSImported : SO_GoogleSheetImporterBase;

public class SO_Master_GSImporter;
