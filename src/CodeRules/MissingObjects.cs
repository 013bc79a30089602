using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace CodeRules;

/// <summary>
/// A field or property can hold an object that has been destroyed since. It equals null, but the language's own
/// questions after null (?., ??, is null, is { }) don't ask that: they take it for one that is there. Only who clears up
/// wants just that, since what it used may have been destroyed a moment before, and still holds what has to be let go.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MissingObjects : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Rule = new("OH0001", "A destroyed object passes for a living one",
        "\"{0}\" may hold a destroyed object, which this takes for a living one: ask {0} == null, or go on from {0}.IfAlive()",
        "Life", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is not { } engineObject)
                return;
            start.RegisterOperationAction(found => Ask(found, ((IConditionalAccessOperation)found.Operation).Operation), OperationKind.ConditionalAccess);
            start.RegisterOperationAction(found => Ask(found, ((ICoalesceOperation)found.Operation).Value), OperationKind.Coalesce);
            start.RegisterOperationAction(found => Ask(found, ((ICoalesceAssignmentOperation)found.Operation).Target), OperationKind.CoalesceAssignment);
            start.RegisterOperationAction(found =>
            {
                var question = (IIsPatternOperation)found.Operation;
                if (AsksOnlyForNull(question.Pattern))
                    Ask(found, question.Value);
            }, OperationKind.IsPattern);

            void Ask(OperationAnalysisContext found, IOperation asked)
            {
                while (asked is IConversionOperation { IsImplicit: true } conversion)
                    asked = conversion.Operand;
                if (asked is IFieldReferenceOperation or IPropertyReferenceOperation && IsEngineObject(asked.Type) && !ClearsUp(found.ContainingSymbol))
                    found.ReportDiagnostic(Diagnostic.Create(Rule, asked.Syntax.GetLocation(), asked.Syntax.ToString()));
            }

            bool IsEngineObject(ITypeSymbol? type)
            {
                if (type is ITypeParameterSymbol parameter)
                    return parameter.ConstraintTypes.Any(IsEngineObject);
                for (; type is not null; type = type.BaseType)
                    if (SymbolEqualityComparer.Default.Equals(type, engineObject))
                        return true;
                return false;
            }
        });
    }

    static bool ClearsUp(ISymbol method) => method.Name is "OnDestroyed" or "OnDisabled" or "Dispose" || method.Name.StartsWith("Unload", StringComparison.Ordinal);

    static bool AsksOnlyForNull(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation not => AsksOnlyForNull(not.Pattern),
        IConstantPatternOperation constant => constant.Value.ConstantValue is { HasValue: true, Value: null },
        IRecursivePatternOperation { PropertySubpatterns.IsEmpty: true, DeconstructionSubpatterns.IsEmpty: true } => true,
        _ => false,
    };
}
