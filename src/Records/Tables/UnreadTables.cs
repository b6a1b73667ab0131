/*
 * Declares table types that add no fields of their own. SO_Master_GSImporter is the exception in
 * not deriving from the table base class, so it cannot be passed as one.
 */
namespace Korvu.Records.Tables;

public class SO_CardAbilities_GSImported : SO_GoogleSheetImporterBase;

public class SO_XPSystem_GSImported : SO_GoogleSheetImporterBase;

public class SO_ChestTables_GSImported : SO_GoogleSheetImporterBase;

public class SO_ChestRewards_GSImported : SO_GoogleSheetImporterBase;

public class SO_PackOpeningData_GSImported : SO_GoogleSheetImporterBase;

public class SO_BaseDisciplineCards_GSImported : SO_GoogleSheetImporterBase;

public class SO_Master_GSImporter;
