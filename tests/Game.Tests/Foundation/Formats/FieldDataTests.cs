/*
 * Checks the two saved forms of component fields, the binary object graph and the line of text,
 * and how a component gives and takes them. The binary form is compared byte by byte with a stream
 * written by hand in the layout of .NET's binary serialization, once for writing and once for
 * reading. The text form depends on the current culture, and the component test goes through
 * FieldDataRepository.
 */
using System.Globalization;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;

namespace Game.Tests.Foundation.Formats;

public class FieldDataTests
{
    const string Library = "Game, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
    /// <summary>
    /// The name under which System.Int32 is saved, whatever library holds it at run time; the bytes
    /// must match it exactly.
    /// </summary>
    const string CoreLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    [Fact]
    public void A_saved_object_has_its_published_form()
    {
        // One field with a value and one without, the latter of the same type as the repository's
        // own, so that null and a shared reference both occur.
        var saved = new FieldDataRepository([new FieldData("m_Count", typeof(int), 5), new FieldData("start", typeof(Point), null)], typeof(Point));

        Assert.Equal(SavedByHand(), ObjectGraph.Write(saved));

        var read = (FieldDataRepository)ObjectGraph.Read(SavedByHand());
        Assert.Equal(typeof(Point), read.ObjectType);
        Assert.Equal(saved.Fields, read.Fields);
    }

    /// <summary>
    /// Numbers the objects by hand: an id given in one record is what later references repeat, so
    /// changing one means changing all that point to it.
    /// </summary>
    static byte[] SavedByHand()
    {
        using var stream = new MemoryStream();
        using var output = new BinaryWriter(stream);

        // Writes a type as an object of three members: its name, a number and its library. The
        // first one describes these members in full; with sameAs, the record only names the id of
        // an object already described so, as the last call does with 3.
        void Type(int id, string name, int nameId, string library, int libraryId, int? sameAs = null)
        {
            if (sameAs is { } described)
            {
                output.Write((byte)1);
                output.Write(id);
                output.Write(described);
            }
            else
            {
                output.Write((byte)4);
                output.Write(id);
                output.Write("System.UnitySerializationHolder");
                output.Write(3);
                output.Write("Data");
                output.Write("UnityType");
                output.Write("AssemblyName");
                output.Write([1, 0, 1]);
                output.Write((byte)8);
            }
            output.Write((byte)6);
            output.Write(nameId);
            output.Write(name);
            output.Write(4);
            output.Write((byte)6);
            output.Write(libraryId);
            output.Write(library);
        }

        output.Write((byte)0);
        output.Write(1);
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        output.Write((byte)12);
        output.Write(2);
        output.Write(Library);

        // The root object, with id 1: names and kinds of its two members come first, then their
        // values, which are only references to the objects 3 and 4 that follow.
        output.Write((byte)5);
        output.Write(1);
        output.Write("FieldDataRepository");
        output.Write(2);
        output.Write("ObjectType");
        output.Write("Fields");
        output.Write([3, 4]);
        output.Write("System.UnitySerializationHolder");
        output.Write("FieldData[]");
        output.Write(2);
        output.Write(2);
        output.Write((byte)9);
        output.Write(3);
        output.Write((byte)9);
        output.Write(4);

        Type(3, "Point", 5, Library, 6);

        // The array with id 4, of one dimension and two elements. The elements follow in place,
        // while their types are referred to by id.
        output.Write((byte)7);
        output.Write(4);
        output.Write((byte)0);
        output.Write(1);
        output.Write(2);
        output.Write((byte)4);
        output.Write("FieldData");
        output.Write(2);

        // The first element describes the members of FieldData before giving its values: the text
        // m_Count, a reference to type 9 and the number 5 with its own type mark.
        output.Write((byte)5);
        output.Write(-7);
        output.Write("FieldData");
        output.Write(3);
        output.Write("FieldName");
        output.Write("FieldType");
        output.Write("Value");
        output.Write([1, 3, 2]);
        output.Write("System.UnitySerializationHolder");
        output.Write(2);
        output.Write((byte)6);
        output.Write(8);
        output.Write("m_Count");
        output.Write((byte)9);
        output.Write(9);
        output.Write((byte)8);
        output.Write((byte)8);
        output.Write(5);

        // The second element borrows the description from -7. Its type is object 3 again, since
        // Point is already in the stream, and its value is null.
        output.Write((byte)1);
        output.Write(-10);
        output.Write(-7);
        output.Write((byte)6);
        output.Write(11);
        output.Write("start");
        output.Write((byte)9);
        output.Write(3);
        output.Write((byte)10);

        // Object 9 was promised by the first element and can only follow once the array is
        // complete.
        Type(9, "System.Int32", 13, CoreLibrary, 14, sameAs: 3);
        output.Write((byte)11);
        return stream.ToArray();
    }

    [Fact]
    public void A_field_is_a_line_of_text_in_the_players_culture()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // German writes 0.5 as 0,5, so text written in one culture and read in another would
            // fail here. The finally block restores the culture for whatever runs next on this
            // thread.
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
            foreach (var value in (object[])[5, 0.5f, true, new DateTime(2026, 1, 2), "text"])
            {
                var field = new FieldData("name", value.GetType(), value);
                Assert.Equal(field, FieldData.FromString(field.ToString()));
            }

            Assert.Equal("chance;System.Single;0,5", new FieldData("chance", typeof(float), 0.5f).ToString());
            // A null value leaves the third part empty, but its semicolon stays.
            Assert.Equal("empty;System.String;", new FieldData("empty", typeof(string), null).ToString());
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }

        // A missing part and a value that does not parse are errors of format; a type that is not
        // accepted raises a different exception.
        Assert.Throws<FormatException>(() => FieldData.FromString("Count;System.Int32"));
        Assert.Throws<FormatException>(() => FieldData.FromString("Count;System.Int32;many"));
        Assert.Throws<SerializationException>(() => FieldData.FromString("log;System.IO.FileInfo;passwd"));
    }

    /// <summary>
    /// Has a private marked field and a public unmarked one, to tell saving from taking back.
    /// </summary>
    class Saved : StoredDataBehavior
    {
        [StoredData] int count = 5;
        public string name = "a";

        public override string ToString() => $"{count} {name}";
    }

    [Fact]
    public void A_component_saves_marked_fields_and_takes_back_what_it_knows()
    {
        var component = new SceneObject().Add<Saved>();

        var field = Assert.Single(component.GetData().Fields);
        Assert.Equal(new FieldData("count", typeof(int), 5), field);

        // The unknown field is skipped, the missing object type does no harm, and name is set
        // although GetData does not save it.
        component.SetData(new FieldDataRepository([new("gone", typeof(int), 1), new("name", typeof(string), "b"), new("count", typeof(int), 6)], null));
        Assert.Equal("6 b", component.ToString());
    }
}
