/*
 * Passes an InterfaceController the kinds that its InterfaceTypeCollection yields: SetInterfaces
 * the chosen list, SetRandom a random part of the whole namespace. The element classes add fields
 * at most, and take their behaviour from InterfaceElement.
 */
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;

namespace Interfaces.Test;

/// <summary>Shows kinds of elements on a HUD, for those who build one.</summary>
public class InterfacesTest : Component
{
    public InterfaceTypeCollection m_Coll = new();
    public InterfaceController m_IntContr;

    [Operation] public void SetInterfaces() => m_IntContr.SetActiveInterfaces(m_Coll.GetInterfaces());

    [Operation]
    public void SetRandom()
    {
        // Shuffled first, so that the prefix taken below is a random choice without repeats; a
        // prefix of length 0 names no element.
        var kinds = LinqExtention.Shuffle(m_Coll.GetInterfaceTypes()).ToArray();
        m_IntContr.SetActiveInterfaces(kinds[..World.Random.Range(0, kinds.Length)]);
    }
}

public class InterfaceTest0 : InterfaceElement
{
    public Text m_Text0;
    public TextEvent m_StringEvent = new();
}

public class InterfaceTest1 : InterfaceElement
{
    public Text m_Text0;
    public TextEvent m_StringEvent = new();
}

public class InterfaceTest2 : InterfaceElement
{
    public LocalizedString m_InterString, m_FurnString, m_DialogString, m_String0, m_String1;
    public Text m_Text0;
    public TextEvent m_StringEvent = new();
}

/// <summary>
/// InterfacePart compares exact types, so asking it for InterfaceTest2 doesn't find one of these.
/// </summary>
public class InterfaceTestInherted : InterfaceTest2
{
    public LocalizedString m_InterString2, m_FurnString2, m_DialogString2;
}

public class InterfaceTest3 : InterfaceElement;
