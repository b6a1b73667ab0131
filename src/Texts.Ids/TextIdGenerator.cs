/*
 * Turns the names in the first column of the text table into C# source at build time. Initialize
 * sets up the pipeline that reduces the table to its names, and GenerateCode checks them and
 * writes the id constants, an enum of rows and a list of ids. Ids come from LocHash, which LocID
 * also uses at run time, so constants and names looked up at run time agree.
 */
using System.Text;
using Korvu.Records;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Korvu.Texts.Ids;

/// <summary>Generates the constants in LocIDs from the texts in Loc_Strings.tsv.</summary>
[Generator]
public class TextIdGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor BadIdError = new(
        "TEXT1", "Bad text id", "Loc_Strings.tsv: {0}", "Texts", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Only the first column is used, so that changed translations do not run the generator again.
        var nameColumn = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == "Loc_Strings.tsv")
            .Select((file, cancel) => string.Join("\n", file.GetText(cancel)!.Lines
                .Select(line => line.ToString())
                .Where(line => line.Trim().Length > 0)
                .Select(line => line.Split('\t')[0])));
        // The names are joined into one string because the pipeline compares strings by content.
        // An array would be compared by reference and would trigger this step after every edit.
        context.RegisterSourceOutput(nameColumn, GenerateCode);
    }

    static void GenerateCode(SourceProductionContext context, string nameColumn)
    {
        // An empty table still yields one empty name, which is then reported as a bad id.
        var names = nameColumn.Split('\n');
        var namesById = new Dictionary<int, string>();
        foreach (var name in names)
        {
            // Two names may share a hash, and the same name may occur twice; both would make an id
            // ambiguous. The loop goes on after a problem, so one build reports all bad names.
            var problem =
                !SyntaxFacts.IsValidIdentifier(name) ? $"\"{name}\" is no name for a text."
                : namesById.TryGetValue(LocHash.GetId(name), out var otherName)
                ? $"\"{name}\" has the same id as \"{otherName}\"."
                : null;
            if (problem is null)
                namesById.Add(LocHash.GetId(name), name);
            else
                context.ReportDiagnostic(Diagnostic.Create(BadIdError, null, problem));
        }

        var source = new StringBuilder("namespace Korvu.Texts;\n\n"
            + "/// <summary>The id of every text.</summary>\npublic static class LocIDs\n{\n");
        foreach (var entry in namesById)
            source.Append($"    public const int {entry.Value} = {entry.Key};\n");
        source.Append("}\n\npublic static partial class LocIdsHelper\n{\n"
            + "    /// <summary>The row of every text.</summary>\n    public enum MasterLocStrings_RowIds\n    {\n");
        // Members are numbered from 0 in the order of the names, the table's first line included.
        // This and IdsInRowOrder rely on the dictionary yielding its entries as they were added,
        // which holds in practice as long as none is removed.
        foreach (var entry in namesById)
            source.Append($"        {entry.Value},\n");
        source.Append("    }\n\n    static System.ReadOnlySpan<int> IdsInRowOrder =>\n    [\n        ");
        source.Append(string.Join(", ", namesById.Keys));
        source.Append("\n    ];\n}\n");
        context.AddSource("LocIDs.g.cs", source.ToString());
    }
}
