namespace Korvu.Records.Tables;

/// <summary>A table from <c>content/tables</c>.</summary>
public abstract class SO_GoogleSheetImporterBase;
